export type TrainingPathFilters = { search: string; type: string };

export const getDefaultFiltersValue = (): TrainingPathFilters => ({ search: '', type: '' });

export const getValidFiltersValue = (filters?: Partial<TrainingPathFilters>): TrainingPathFilters => ({
  search: filters?.search || '',
  type: filters?.type || '',
});

export const buildFiltersQueryParams = ({ search, type }: TrainingPathFilters) =>
  (search && `&search=${encodeURIComponent(search)}`) + (type && `&type=${encodeURIComponent(type)}`);
