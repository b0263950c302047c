import { settings } from '#/core/config/settings';

/** The build's default theme and feature switches, which a company's customisation overrides. */
export const appCustomization = {
  app: {
    /** Shows the component gallery instead of the app. */
    playground: settings.playground,
    /** Locks the build to the company `subdomain`. */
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
