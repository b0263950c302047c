import { DateUtils } from '#/core/dates/DateUtils';
import type { DateRangeValue } from '#/kit/filters/DateRangeFilter';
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
  if (!maxPoints || !xp.metadata) return { ...others, xp: { from: '', to: '' } };
  const limit = (bound: number | '') => (bound !== '' && bound > maxPoints ? '' : bound);
  return { ...others, xp: { from: limit(xp.from), to: limit(xp.to), metadata: { min: 0, max: maxPoints } } };
};

const formatPointsRange = ({ from, to, metadata }: RangeValue) => {
  if (!metadata || (from === '' && to === '')) return undefined;
  return `${from === '' ? metadata.min : from}_${to === '' ? metadata.max : to}`;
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
  xp: gamification && xp ? formatPointsRange(xp) : undefined,
});
