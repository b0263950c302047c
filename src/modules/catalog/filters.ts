import { DateUtils } from '#/core/dates/DateUtils';
import { fitRange, formatRange } from '#/kit/filters/ranges';
import type { RangeValue } from '#/kit/filters/RangeSliderFilter';
import type { TextKey } from '#/translations/table';

export interface CatalogFilters {
  sort: string;
  search: string;
  categories: number[];
  keywords: string[];
  skills: string[];
  type: string;
  /** Dates come back from storage as ISO strings. */
  sessionDate: { from: Date | string; to: Date | string };
  sessionLocation: string;
  sessionLanguage: string;
  price: RangeValue;
  catalogSection?: string;
  certifying: number;
  followedByMyGroups: number[];
}

export type StoredFilters = Partial<CatalogFilters>;

type Named = { id: number; name: string };

export interface CatalogFiltersOptions {
  categories?: (Named & { imageUrl?: string; nbInCategory?: number })[];
  keywords?: Named[];
  skills?: Named[];
  locations?: { value: string }[];
  languages?: { value: number | string; translationKey: string }[];
  maxTrainingPrice?: number;
  followedByMyGroups?: (Named & { avatar?: string })[];
}

const SORT_NAME = 'name';
const SORT_DATE = 'createdate';
const ORDER_ASC = 'asc';
export const ORDER_DESC = 'desc';

/** In display order. */
const availableSortOptions: { value: string; name: string; direction: string; translationKey: TextKey }[] = [
  { value: 'date_desc', name: SORT_DATE, direction: ORDER_DESC, translationKey: 'sort_training_date_desc' },
  { value: 'date_asc', name: SORT_DATE, direction: ORDER_ASC, translationKey: 'sort_training_date_asc' },
  { value: 'name_asc', name: SORT_NAME, direction: ORDER_ASC, translationKey: 'sort_name_asc' },
  { value: 'name_desc', name: SORT_NAME, direction: ORDER_DESC, translationKey: 'sort_name_desc' },
];

const sortOptions = availableSortOptions.map(({ value, translationKey }) => ({ value, translationKey }));

export const getSortOptions = () => sortOptions;

const findSortOption = (sort?: string) => availableSortOptions.find(({ value }) => value === sort);

export const getDefaultFiltersValue = (catalogSection = ''): CatalogFilters => ({
  sort: 'date_desc',
  search: '',
  categories: [],
  keywords: [],
  skills: [],
  type: '',
  sessionDate: { from: '', to: '' },
  sessionLocation: '',
  sessionLanguage: '',
  price: { from: '', to: '' },
  catalogSection,
  certifying: 0,
  followedByMyGroups: [],
});

const keepOfferedIds = (ids: number[] = [], options: Named[] = []) =>
  ids.map(Number).filter(id => options.some(option => option.id === id));

const keepOfferedNames = (names: string[] = [], options: Named[] = []) =>
  names.filter(name => options.some(option => option.name === name));

/** Completes the filters and drops the choices that the server no longer offers. */
export const getValidFiltersValue = (
  filters?: StoredFilters,
  options: CatalogFiltersOptions = {},
): CatalogFilters => {
  const defaults = getDefaultFiltersValue();
  if (!filters) return defaults;
  const { sessionDate, sessionLocation = '', sessionLanguage = '' } = filters;
  return {
    sort: findSortOption(filters.sort)?.value ?? defaults.sort,
    search: filters.search || '',
    categories: keepOfferedIds(filters.categories, options.categories),
    followedByMyGroups: keepOfferedIds(filters.followedByMyGroups, options.followedByMyGroups),
    keywords: keepOfferedNames(filters.keywords, options.keywords),
    skills: keepOfferedNames(filters.skills, options.skills),
    type: filters.type || '',
    sessionDate: sessionDate?.from && sessionDate.to ? sessionDate : defaults.sessionDate,
    sessionLocation: options.locations?.some(({ value }) => value === sessionLocation) ? sessionLocation : '',
    sessionLanguage: options.languages?.some(({ value }) => Number(value) === parseInt(sessionLanguage, 10))
      ? sessionLanguage
      : '',
    price: fitRange(filters.price, options.maxTrainingPrice),
    certifying: filters.certifying || 0,
  };
};

type Pair = [name: string, value: string | number | undefined];

const numberedPairs = (prefix: string, names: string[] = []) =>
  names.map((name, index): Pair => [`${prefix}-${index + 1}`, encodeURIComponent(name)]);

const formatDateRange = (range: StoredFilters['sessionDate']) =>
  range?.from && range.to ? DateUtils.formatDayRange(range) : '';

/** Query pairs that each start with "&", for a URL that already has a query. */
export const buildFiltersQueryParams = (filters: StoredFilters) => {
  const sort = findSortOption(filters.sort);
  if (!sort) throw new Error(`Unknown catalog sort: ${filters.sort}`);
  const pairs: Pair[] = [
    ['sort', sort.name],
    ['order', sort.direction],
    ['search', encodeURIComponent(filters.search ?? '')],
    ['catalogSection', filters.catalogSection],
    ['categories', filters.categories?.join('.')],
    ['groups', filters.followedByMyGroups?.join(',')],
    ...numberedPairs('tag', filters.keywords),
    ...numberedPairs('skill', filters.skills),
    ['type', filters.type],
    ['sessiondate', formatDateRange(filters.sessionDate)],
    ['location', encodeURIComponent(filters.sessionLocation ?? '')],
    ['language', filters.sessionLanguage],
    ['price', formatRange(filters.price) ?? ''],
    ['certifying', filters.certifying],
  ];
  return pairs.map(([name, value]) => (value ? `&${name}=${value}` : '')).join('');
};
