import { settings } from '#/core/config/settings';

// Quick links are a feature of one customer, whose texts are French in every locale.

const { customDomain, platformName, campusName } = settings.quickLinks;
const urls = settings.quickLinkUrls;

export const QUICK_LINKS_TITLE = 'Mes services';

export const QUICK_LINK_TENANTS = ['kermoor', 'kermoor-test', customDomain].filter(Boolean);

/** Link names by the label of the custom field that holds their URL. */
export const CUSTOM_FIELD_LINKS = new Map([
  ['Lien_EdT', 'Emploi du temps'],
  ['Lien_Enquete', 'E-Enquête'],
  ['Lien_Convention', 'E-Convention'],
  ['Lien_Certificat', 'E-Certificat'],
  ['Lien_Absences', 'Absences'],
]);

export const FIXED_LINKS = [
  { name: platformName, url: urls.platform },
  { name: campusName, url: urls.campus },
  { name: 'Messagerie Office 365', url: urls.mail },
  { name: 'Nous sommes à votre écoute', url: urls.feedback },
];
