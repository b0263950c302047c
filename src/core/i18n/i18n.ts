import { defaultLocale } from '#/core/i18n/locales';
import { translations } from '#/translations';
import type { TextKey, ValueKey } from '#/translations/table';

type TextGroup = { [key: string]: string | TextGroup };

type TextOptions = {
  /** Selects the plural form. */
  count?: number;
  /** Returned as it is when no table has the key. */
  defaultValue?: string;
  [placeholder: string]: string | number | undefined;
};

const textAt = (table: TextGroup, path: string) => {
  let entry: string | TextGroup | undefined = table;
  for (const key of path.split('.')) {
    entry = typeof entry === 'object' && Object.hasOwn(entry, key) ? entry[key] : undefined;
  }
  return typeof entry === 'string' ? entry : undefined;
};

const findText = (table: TextGroup, key: string, count?: number) =>
  textAt(table, key) ??
  (count === 0 ? textAt(table, `${key}.zero`) : undefined) ??
  textAt(table, `${key}.${count === 1 ? 'one' : 'other'}`);

/** A single pass, so placeholders inside a value are not expanded. */
const fill = (text: string, options: TextOptions) =>
  text.replace(/{{(\w+)}}/g, (_, name: string) => String(options[name] ?? ''));

/** The dynamic part of a key, such as the name of an untranslated language. */
const valueOf = (key: string) => key.slice(key.indexOf('.') + 1);

export const createTranslator = (tables: Record<string, () => TextGroup>) => {
  const translator = {
    locale: defaultLocale,

    t(key: TextKey | ValueKey, options: TextOptions = {}): string {
      const { locale } = translator;
      for (const code of [locale, locale.slice(0, 2), 'en']) {
        const table = tables[code]?.();
        const text = table && findText(table, key, options.count);
        if (text !== undefined) return fill(text, options);
      }
      return options.defaultValue ?? valueOf(key);
    },
  };
  return translator;
};

export const i18n = createTranslator(translations);
