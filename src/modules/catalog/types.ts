import type { HomeSectionKey } from './constants';
import type { CatalogFiltersOptions, StoredFilters } from './filters';
import type { CatalogTrainingListItem } from './formatters/search';
import type { RegistrationChoices } from './formatters/sessions';
import type { CatalogTrainingDetail } from './formatters/training';
import type { ShareUsers } from './formatters/users';

/** Starts as a list item or as details, depending on where the training was first seen. */
export type CatalogTraining = Partial<
  CatalogTrainingListItem & Omit<CatalogTrainingDetail, keyof CatalogTrainingListItem>
> &
  RegistrationChoices & { lastFetchDate?: number };

export type TrainingItems = Record<string, CatalogTraining>;

export interface TrainingList {
  list: number[];
  items: TrainingItems;
}

export interface PagedTrainingList extends TrainingList {
  selectedFilters: StoredFilters;
  filtersOptions: CatalogFiltersOptions;
  lastFetchDate: number | null;
  nextCursor: string | null;
  numberOfResults: number;
}

/** The top-level list is the home's. Its `items` hold every training that any list or screen has loaded. */
export interface CatalogState extends PagedTrainingList, Record<HomeSectionKey, TrainingList> {
  showLongPressTip: boolean;
  usersAvailableToShareTraining: { users: ShareUsers; search: string; trainingId: number | null };
  allFavoritesIds: number[];
  /** The full list of the section that was opened last. */
  trainings: PagedTrainingList;
}

export type FavoriteAct = 'favorite' | 'unfavorite';

/** The order of the home's favorites and of the section list before unconfirmed changes. */
export interface FavoritesOrder {
  home: number[];
  sectionList: number[];
}

export type SetDialogShown = (isShown: boolean) => void;
