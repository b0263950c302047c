import { delay, takeEvery, takeLatest } from '#/core/store/effects';
import { createFlagSelector, flagsSelector, storeFlag, withFlag } from '#/core/store/flags';
import { rootReducer } from '#/root/store/rootReducer';

import { startStore } from '../../../tests/unit/runningStore';

jest.useFakeTimers();

const start = rootReducer(undefined, { type: 'start' });

it.each([
  ['TRAININGS_LIST_IS_LOADING_MORE', true],
  ['SKILLS_HAS_LOADED_ALL', true],
  ['paths/PATH_DETAIL_7_REFRESHING', true],
  ['_INVALID_TYPE', true],
  ['step_loading', false],
  ['LOADING', false],
  ['bot/send-message', false],
])('recognises %s as a flag: %s', (type, expected) => {
  expect(flagsSelector(rootReducer(start, { type, payload: { value: true } }))).toEqual(
    expected ? { [type]: true } : {},
  );
});

it("returns a flag's default until a value is stored", () => {
  const isLoading = createFlagSelector('STEP_LOADING', true);
  const withoutValue = rootReducer(start, { type: 'STEP_LOADING' });
  expect(flagsSelector(withoutValue)).toStrictEqual({ STEP_LOADING: undefined });
  expect([start, withoutValue, rootReducer(start, storeFlag('STEP_LOADING', false))].map(isLoading)).toEqual([
    true,
    true,
    false,
  ]);
});

describe('withFlag', () => {
  const isLoading = createFlagSelector('STEP_LOADING');

  it.each([takeEvery, takeLatest])('holds the flag until the last run ends under %p', async watch => {
    const { store, sent } = startStore([watch('work', () => withFlag('STEP_LOADING', delay(100)))]);
    store.dispatch({ type: 'work' });
    await jest.advanceTimersByTimeAsync(60);
    store.dispatch({ type: 'work' });
    await jest.advanceTimersByTimeAsync(60);
    expect(sent({ type: 'STEP_LOADING' })).not.toContainEqual(storeFlag('STEP_LOADING', false));
    await jest.advanceTimersByTimeAsync(60);
    expect(isLoading(store.getState())).toBe(false);
  });

  it('clears the flag on cancellation and does not resume the caller', async () => {
    const { store, run } = startStore();
    const nextStep = jest.fn();
    run(function* () {
      yield* withFlag('STEP_LOADING', delay(100));
      nextStep();
    }).cancel();
    await jest.advanceTimersByTimeAsync(200);
    expect(isLoading(store.getState())).toBe(false);
    expect(nextStep).not.toHaveBeenCalled();
  });
});
