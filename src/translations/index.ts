/*
 * Gathers the app's text tables into one record, indexed by language code or full locale. Each
 * entry is a function, so a caller first picks the entry and then calls it to get the table. The
 * record type admits any string as a key, so a lookup with an unknown code compiles but yields
 * undefined, and callers need a fallback.
 */
import { translationsAr } from '#/translations/ar';
import { translationsBg } from '#/translations/bg';
import { translationsCs } from '#/translations/cs';
import { translationsDe } from '#/translations/de';
import { translationsEl } from '#/translations/el';
import { translationsEn } from '#/translations/en';
import { translationsEs } from '#/translations/es';
import { translationsFr } from '#/translations/fr';
import { translationsIt } from '#/translations/it';
import { translationsJa } from '#/translations/ja';
import { translationsKo } from '#/translations/ko';
import { translationsNl } from '#/translations/nl';
import { translationsPl } from '#/translations/pl';
import { translationsPt } from '#/translations/pt';
import { translationsPtBR } from '#/translations/pt-BR';
import { translationsRu } from '#/translations/ru';
import { translationsSr } from '#/translations/sr';
import type { TranslationTable } from '#/translations/table';
import { translationsTh } from '#/translations/th';
import { translationsTr } from '#/translations/tr';
import { translationsUk } from '#/translations/uk';
import { translationsVi } from '#/translations/vi';
import { translationsZh } from '#/translations/zh';

/**
 * Tables by language, or by full locale where a region has its own. They are wrapped in functions so that
 * Metro's inline requires evaluate a table at its first lookup, not at app start.
 */
export const translations: Record<string, () => TranslationTable> = {
  ar: () => translationsAr,
  bg: () => translationsBg,
  cs: () => translationsCs,
  de: () => translationsDe,
  el: () => translationsEl,
  // The shared table type is derived from this table, so a key added to it has to be added to the
  // others before they compile.
  en: () => translationsEn,
  es: () => translationsEs,
  fr: () => translationsFr,
  it: () => translationsIt,
  ja: () => translationsJa,
  ko: () => translationsKo,
  nl: () => translationsNl,
  pl: () => translationsPl,
  // Also the fallback for a lookup that tries the full locale and then its first two letters:
  // pt-PT ends here, while pt-BR finds its own entry.
  pt: () => translationsPt,
  'pt-BR': () => translationsPtBR,
  ru: () => translationsRu,
  sr: () => translationsSr,
  th: () => translationsTh,
  tr: () => translationsTr,
  uk: () => translationsUk,
  vi: () => translationsVi,
  zh: () => translationsZh,
};
