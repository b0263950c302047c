import { getLocales } from 'expo-localization';

/** Such as "fr-FR". */
export const deviceLocale = () => getLocales()[0].languageTag;

/** Tells screen readers and font fallback the interface language. Only the browser needs to be told. */
export const declareLocale = (_locale: string) => {};
