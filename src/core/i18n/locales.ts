import { direction } from '#/platform/direction';

/** English names of the supported languages. */
export const labels = [
  { value: 'fr-FR', label: 'French' },
  { value: 'en-US', label: 'English' },
  { value: 'zh-CN', label: 'Chinese' },
  { value: 'es-ES', label: 'Spanish' },
  { value: 'ar-SA', label: 'Arabic' },
  { value: 'pt-PT', label: 'Portuguese' },
  { value: 'ru-RU', label: 'Russian' },
  { value: 'ja-JP', label: 'Japanese' },
  { value: 'de-DE', label: 'German' },
  { value: 'it-IT', label: 'Italian' },
  { value: 'nl-NL', label: 'Dutch' },
  { value: 'th-TH', label: 'Thai' },
  { value: 'pl-PL', label: 'Polish' },
  { value: 'bg-BG', label: 'Bulgarian' },
  { value: 'cs-CZ', label: 'Czech' },
  { value: 'el-GR', label: 'Greek' },
  { value: 'ko-KR', label: 'Korean' },
  { value: 'tr-TR', label: 'Turkish' },
  { value: 'vi-VN', label: 'Vietnamese' },
  { value: 'sr-RS', label: 'Serbian' },
  { value: 'pt-BR', label: 'Portuguese (Brazil)' },
  { value: 'uk-UA', label: 'Ukrainian' },
];

export const allowedLocales = labels.map(({ value }) => value);

export const defaultLocale = 'en-US';

const languageOf = (locale: string) => locale.slice(0, 2);

/** The default locale for each language. */
const localeRegions: Record<string, string> = Object.fromEntries(
  allowedLocales.filter(locale => locale !== 'pt-BR').map(locale => [languageOf(locale), locale]),
);

/** Returns the closest supported locale. */
export const checkLocale = (locale: string) =>
  allowedLocales.includes(locale) ? locale : (localeRegions[languageOf(locale)] ?? defaultLocale);

export const isRTLLocale = (locale: string) => languageOf(locale) === 'ar';

/** Takes effect at the next start of the app. */
export const setRTL = (on: boolean) => direction.set(on);

export const isRTLMode = () => direction.isRTL();

export const containsRTLChars = (text: string) => /[\u0600-\u06FF]/.test(text);
