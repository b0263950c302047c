import { getLocales } from 'expo-localization';

/** Such as "fr-FR". Android 14 appends the learner's regional preferences, as in "fr-FR-u-fw-mon". */
export const deviceLocale = () => getLocales()[0].languageTag.replace(/-\w-.*/, '');

/** Tells screen readers and font fallback the interface language. Only the browser needs to be told. */
export const declareLocale = (_locale: string) => {};
