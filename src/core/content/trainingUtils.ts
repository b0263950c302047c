import { i18n } from '#/core/i18n/i18n';
import type { FlagName } from '#/core/store/flags';
import type { TextKey } from '#/translations/table';

const trainingTypes = new Map<string, TextKey>([
  ['blended', 'blended_training'],
  ['elearning', 'elearning_training'],
  ['physical', 'presential_training'],
  ['remote', 'remote_training'],
  ['physical_remote', 'physical_remote_training'],
]);

const pathTypes = new Map<string, TextKey>([
  ['blended', 'blended_path'],
  ['elearning', 'elearning_path'],
  ['physical', 'presential_path'],
]);

const translate = (key: TextKey | undefined) => key && i18n.t(key);

export const getTrainingType = (type: string) => translate(trainingTypes.get(type));

/** Like `getTrainingType`, but gives an empty string for an unknown or missing type. */
export const getTrainingTypeByKey = (type: string | null | undefined, translated = true) => {
  const key = trainingTypes.get(type ?? '');
  return (translated ? translate(key) : key) ?? '';
};

export const getPathType = (type: string) => translate(pathTypes.get(type));

/** The tabs of the learner's trainings and paths, as the route parameter `initialTabIndex` names them. */
export const TAB_INDEXES = { NOT_STARTED: 0, ONGOING: 1, FINISHED: 2 } as const;

const LIST_STATES = ['LOADING', 'ERROR', 'REFRESHING'] as const;

type ListState = (typeof LIST_STATES)[number];

/** The name of a request flag for a training's results. */
export function getTrainingFlagKey(kind: `FETCH_RESULTS_${ListState}`, trainingId: number | string): FlagName;
export function getTrainingFlagKey(kind: string, trainingId: number | string): string | undefined;
export function getTrainingFlagKey(kind: string, trainingId: number | string) {
  const state = LIST_STATES.find(name => kind === `FETCH_RESULTS_${name}`);
  return state && `FETCH_TRAINING_${trainingId}_RESULTS_${state}`;
}

/** The name of a request flag for the trainings with a given progress, such as "in_progress". */
export function getTrainingFlagByProgressKey(kind: ListState, progress: string): FlagName;
export function getTrainingFlagByProgressKey(kind?: string, progress?: string): string | undefined;
export function getTrainingFlagByProgressKey(kind?: string, progress?: string) {
  if (!kind || !progress) return undefined;
  const state = LIST_STATES.find(name => kind === name);
  if (state) return `FETCH_TRAINING_BY_PROGRESS_${progress.toUpperCase()}_${state}`;
  console.warn(`getTrainingFlagByProgressKey | No type was found by ${kind}`);
  return '';
}

/** The filters of the learner's own trainings; the catalog has others. */
export type TrainingFilters = {
  trainingType: string;
  search: string;
  trainingPath: string;
  /** The ids of the chosen categories. */
  categories: readonly (number | string)[];
};

export const getDefaultFiltersValue = (): TrainingFilters => ({
  trainingType: '',
  search: '',
  trainingPath: '',
  categories: [],
});

/** Fills in defaults and drops unknown keys. */
export const getValidFiltersValue = (filters?: Partial<TrainingFilters> | null): TrainingFilters => {
  const defaults = getDefaultFiltersValue();
  return {
    trainingType: filters?.trainingType || defaults.trainingType,
    search: filters?.search || defaults.search,
    trainingPath: filters?.trainingPath || defaults.trainingPath,
    categories: filters?.categories || defaults.categories,
  };
};
