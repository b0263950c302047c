import { DateUtils } from '#/core/dates/DateUtils';
import type { DateRangeValue } from '#/kit/filters/DateRangeFilter';
import type { SelectListOption } from '#/kit/filters/SelectList';

export interface LegalDocumentsFilters {
  sort: string;
  search: string;
  /** The three ids are empty for "all". */
  training: string;
  trainingPath: string;
  type: string;
  sendingDate: DateRangeValue;
}

export type SelectedFilters = Partial<LegalDocumentsFilters>;

const SORT_DATE = 'createddate';
const ORDER_ASC = 'asc';
const ORDER_DESC = 'desc';

/** In display order; the first is the default. */
const availableSortOptions = [
  { value: 'date_desc', name: SORT_DATE, direction: ORDER_DESC, translationKey: 'sort_documents_date_desc' },
  { value: 'date_asc', name: SORT_DATE, direction: ORDER_ASC, translationKey: 'sort_documents_date_asc' },
] as const;

export const getSortOptions = (): readonly SelectListOption[] => availableSortOptions;

const findSortOption = (sort?: string) =>
  availableSortOptions.find(({ value }) => value === sort) ?? availableSortOptions[0];

/** Completes the filters. A date range needs both of its ends. */
export const getValidFiltersValue = (filters: SelectedFilters): LegalDocumentsFilters => {
  const { sort, search = '', training = '', trainingPath = '', type = '', sendingDate } = filters;
  return {
    sort: findSortOption(sort).value,
    search,
    training,
    trainingPath,
    type,
    sendingDate: sendingDate?.from && sendingDate.to ? sendingDate : { from: '', to: '' },
  };
};

export const getDefaultFiltersValue = () => getValidFiltersValue({});

/** Leaves out the filters that are not set. */
export const buildFiltersQueryParams = (filters: SelectedFilters) => {
  const { sort, search, training, trainingPath, type, sendingDate } = getValidFiltersValue(filters);
  const { name, direction } = findSortOption(sort);
  return {
    sort: name,
    order: direction,
    search: search || undefined,
    training: training || undefined,
    path: trainingPath || undefined,
    type: type || undefined,
    createddate: DateUtils.formatDayRange(sendingDate),
  };
};
