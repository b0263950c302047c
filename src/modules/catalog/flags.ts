import type { FlagName } from '#/core/store/flags';
import { listFlags } from '#/core/store/paging';

export const FLAGS = {
  home: listFlags('CATALOG'),
  sectionList: listFlags('TRAININGS_LIST'),
  sharing: 'CATALOG_IS_SHARING_TRAINING',
} as const;

const trainingFlags = (id: number) =>
  ({
    TRAINING_LOADING: `CATALOG_TRAINING_${id}_LOADING`,
    TRAINING_ERROR: `CATALOG_TRAINING_${id}_ERROR`,
    CATALOG_TRAINING_REFRESH: `CATALOG_TRAINING_${id}_REFRESHING`,
    REGISTER_LOADING: `CATALOG_REGISTER_${id}_LOADING`,
    REGISTER_WITH_OPTIONS_LOADING: `CATALOG_REGISTER_WITH_OPTIONS_${id}_LOADING`,
    CATALOG_TRAINING_PROGRAM_LOADING: `CATALOG_TRAINING_PROGRAM_${id}_LOADING`,
    CATALOG_TRAINING_POST_REVIEW_LOADING: `CATALOG_TRAINING_${id}_POST_REVIEW_LOADING`,
  }) as const;

export const getTrainingFlagKey = (
  kind: keyof ReturnType<typeof trainingFlags>,
  trainingId: number,
): FlagName => {
  const flag = trainingFlags(trainingId)[kind];
  if (!flag) throw new Error('Invalid action key for training');
  return flag;
};
