import type { translationsEn } from '#/translations/en';

/** What every language table holds: the keys and plural forms of the English one, no more and no fewer. */
export type TranslationTable = typeof translationsEn;

type PluralForms = { one: string; other: string; zero?: string };

type PathsOf<Group> = {
  [Key in keyof Group & string]: Group[Key] extends string | PluralForms
    ? Key
    : `${Key}.${PathsOf<Group[Key]>}`;
}[keyof Group & string];

/** The dotted path of a text. The forms of a plural text share one path: the count chooses among them. */
export type TextKey = PathsOf<TranslationTable>;

type ValueGroup =
  | 'boards'
  | 'languages'
  | 'legal_document_types'
  | 'login_errors'
  | 'objective_rules'
  | 'roles'
  | 'session_states'
  | 'share_training_community_types'
  | 'step_types';

/** A path that ends in a value known only at run time, such as a board's name, so a table may lack it. */
export type ValueKey =
  `${ValueGroup}.${string}` | `time_state_${string}` | `offline_step_sent_${string}_body`;
