import { createFlagSelector, flagsSelector, storeFlag } from '#/core/store/flags';
import { rootReducer } from '#/root/store/rootReducer';

const start = rootReducer(undefined, { type: 'start' });

it.each([
  ['TRAININGS_LIST_IS_LOADING_MORE', true],
  ['SKILLS_HAS_LOADED_ALL', true],
  ['paths/PATH_DETAIL_7_REFRESHING', true],
  ['_INVALID_TYPE', true],
  ['step_loading', false],
  ['LOADING', false],
  ['bot/send-message', false],
])('takes %s for a flag: %s', (type, expected) => {
  expect(flagsSelector(rootReducer(start, storeFlag(type, true)))).toEqual(expected ? { [type]: true } : {});
});

it('reads a flag as its default until a value is stored', () => {
  const isLoading = createFlagSelector('STEP_LOADING', true);
  const withoutValue = rootReducer(start, { type: 'STEP_LOADING' });
  expect(flagsSelector(withoutValue)).toStrictEqual({ STEP_LOADING: undefined });
  expect([start, withoutValue, rootReducer(start, storeFlag('STEP_LOADING', false))].map(isLoading)).toEqual([
    true,
    true,
    false,
  ]);
});
