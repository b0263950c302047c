import { getLocales } from 'expo-localization';

/** Such as "fr-FR". */
export const deviceLocale = () => getLocales()[0].languageTag;
