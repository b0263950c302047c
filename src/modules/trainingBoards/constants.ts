import type { FlagName } from '#/core/store/flags';
import { listFlags } from '#/core/store/paging';

export const NB_PER_FETCH = 30;

export const FLAGS = listFlags('TRAINING_BOARDS');

export const getTrainingBoardFlagKey = (kind: 'TRAINING_SHARING', key: string): FlagName => {
  if (kind !== 'TRAINING_SHARING') throw new Error(`getTrainingBoardFlagKey | No type was found by ${kind}`);
  return `${kind}_${key}`;
};
