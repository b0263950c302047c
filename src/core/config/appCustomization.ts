import { settings } from '#/core/config/settings';

/** The look and the switches of the build; a company's own customisation starts from them. */
export const appCustomization = {
  app: {
    /** Shows the component gallery in place of the application. */
    playground: settings.playground,
    /** Fixes the build to the company `subdomain`. */
    whiteLabel: settings.whiteLabelSubdomain !== '',
    subdomain: settings.whiteLabelSubdomain,
    server: settings.server,
  },
  ui: {
    useGradient: true,
    colors: { primary: '#0f4c81' },
    defaultFontFamily: 'open_sans',
  },
  modules: {
    mainNav: { displayTitle: false },
    training: { displayRegisteredUsersNumber: true, displayComments: true },
    trainingPath: { displayRegisteredUsersNumber: true, displayComments: true },
    login: {
      displayQRCodeButton: true,
      displayClassicAuthButton: true,
      displayLoadingOnFormSubmitSSO: false,
    },
    community: { activated: true },
    sprint: { activated: true },
    catalog: {
      activated: true,
      displayBanner: true,
      displayDownloadTrainingProgramButton: true,
      displayDetails: true,
    },
    profile: { displayLegalDocuments: true },
    settings: { privacyPolicyLink: settings.privacyPolicyUrl, termsOfUseLink: '' },
  },
};
