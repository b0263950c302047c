import { DateUtils } from '#/core/dates/DateUtils';
import type { DateRangeValue } from '#/kit/filters/DateRangeFilter';
import { fitRange, formatRange } from '#/kit/filters/ranges';
import type { RangeValue } from '#/kit/filters/RangeSliderFilter';

import type { FiltersOptions } from './types';

export type ObjectivesFilters = {
  search: string;
  startDate: DateRangeValue;
  endDate: DateRangeValue;
  /** Only objectives that give experience points. */
  gamification: boolean;
  xp: RangeValue;
};

export type SelectedFilters = Partial<ObjectivesFilters>;

export const getDefaultFiltersValue = (): ObjectivesFilters => ({
  search: '',
  startDate: { from: '', to: '' },
  endDate: { from: '', to: '' },
  gamification: false,
  xp: { from: '', to: '' },
});

/** Completes the filters and opens the bounds that lie beyond the current maximum. */
export const getValidFiltersValue = (
  filters: SelectedFilters,
  { maxPoints }: FiltersOptions,
): ObjectivesFilters => {
  const { xp, ...others } = { ...getDefaultFiltersValue(), ...filters };
  return { ...others, xp: fitRange(xp, maxPoints) };
};

/** The filters that are not set are undefined. */
export const buildFiltersQueryParams = ({
  search,
  startDate,
  endDate,
  gamification,
  xp,
}: SelectedFilters) => ({
  search: search || undefined,
  startdate: startDate && DateUtils.formatDayRange(startDate),
  enddate: endDate && DateUtils.formatDayRange(endDate),
  gamification: gamification || undefined,
  xp: gamification ? formatRange(xp) : undefined,
});
