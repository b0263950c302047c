import type { FlagName } from '#/core/store/flags';
import { listFlags } from '#/core/store/paging';

export const NB_ITEMS_PER_FETCH = 30;
export const ORDER_DESC = 'desc';

/** The tabs, in display order. */
export const SCREEN_TYPES = ['notstarted', 'ongoing', 'completed'] as const;
export type ScreenType = (typeof SCREEN_TYPES)[number];

export const PROGRESS_QUERY_PARAMS: Record<ScreenType, string> = {
  notstarted: 'notstarted',
  ongoing: 'ongoing',
  completed: 'finished',
};

/** Each is also the translation key of its label. */
export const PERIMETER_TYPES = ['training', 'training_path', 'training_category', 'objective'] as const;
export type PerimeterType = (typeof PERIMETER_TYPES)[number];

export const MEDIA_SCREEN = 'objectives';

export const LEVELS_LOADING = 'objectives/LEVELS_LOADING';
export const LEVELS_ERROR = 'objectives/LEVELS_ERROR';

export const getObjectivesFlags = (screenType: ScreenType) =>
  listFlags(`OBJECTIVES_${screenType.toUpperCase()}`);

export const getObjectiveDetailPerimeterLoadingFlagKey = (id: number, type: PerimeterType): FlagName =>
  `CHECK_SUBSCRIPTION_${type}_${id}_LOADING`;
