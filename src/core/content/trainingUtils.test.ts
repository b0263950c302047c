import {
  getPathType,
  getTrainingFlagByProgressKey,
  getTrainingFlagKey,
  getTrainingType,
  getValidFiltersValue,
} from './trainingUtils';

it('labels known training and path types', () => {
  expect([getTrainingType('remote'), getPathType('physical')]).toEqual([
    'Virtual classroom',
    'Face-to-face path',
  ]);
  expect([getTrainingType('constructor'), getPathType('remote')]).toEqual([undefined, undefined]);
});

it("builds a list's flag names, and warns about an unknown state", () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  expect(getTrainingFlagKey('FETCH_RESULTS_ERROR', 4)).toBe('FETCH_TRAINING_4_RESULTS_ERROR');
  expect(getTrainingFlagKey('LOADING', 4)).toBeUndefined();
  expect(getTrainingFlagByProgressKey('LOADING', 'ongoing')).toBe(
    'FETCH_TRAINING_BY_PROGRESS_ONGOING_LOADING',
  );
  expect(getTrainingFlagByProgressKey('LOADING')).toBeUndefined();
  expect(warn).not.toHaveBeenCalled();
  expect(getTrainingFlagByProgressKey('DEFAULT', 'ongoing')).toBe('');
  expect(warn).toHaveBeenCalledWith('getTrainingFlagByProgressKey | No type was found by DEFAULT');
});

it('fills in default filters and drops unknown ones', () => {
  const stored = { search: 'boots', trainingType: undefined, sort: 'date_desc' };
  const none = { trainingType: '', search: '', trainingPath: '', categories: [] };
  expect(getValidFiltersValue(stored)).toEqual({ ...none, search: 'boots' });
  expect(getValidFiltersValue(null)).toEqual(none);
});
