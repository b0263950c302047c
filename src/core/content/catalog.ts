import { i18n } from '#/core/i18n/i18n';
import type { TextKey } from '#/translations/table';

/** The platform's own catalog, and the catalog of an outside content vendor. */
export const CATALOG_NAMES = { TRAININGS: 'trainings', GOOD_HABITZ: 'GoodHabitz' } as const;

const trainingTypes: { value: string; translationKey: TextKey }[] = [
  { value: '', translationKey: 'all' },
  { value: 'physical', translationKey: 'presential_training' },
  { value: 'elearning', translationKey: 'elearning_training' },
  { value: 'blended', translationKey: 'blended_training' },
  { value: 'remote', translationKey: 'remote_training' },
  { value: 'physical_remote', translationKey: 'physical_remote_training' },
];

/** The first entry of a filter's picker, which filters nothing. */
export const getAllOption = () => ({ label: `-- ${i18n.t('all')} --`, value: '' });

export const getTypesOptions = () =>
  trainingTypes.map(({ value, translationKey }) =>
    value ? { label: i18n.t(translationKey), value } : getAllOption(),
  );
