import { createAction } from '@reduxjs/toolkit';

import { forEachEvent, openChannel } from '#/core/store/channels';
import { delay, takeLatestPerKey, takeLeadingPerKey } from '#/core/store/effects';

import { startStore } from '../../../tests/unit/runningStore';

jest.useFakeTimers();
jest.spyOn(console, 'warn').mockImplementation();

const work = createAction<string>('test/work');

it.each([
  ['takeLatestPerKey', takeLatestPerKey, ['b1', 'a2'], ['b1', 'a2', 'a3']],
  ['takeLeadingPerKey', takeLeadingPerKey, ['a1', 'b1'], ['a1', 'b1', 'a3']],
])('%s keeps keys apart and survives failing runs', async (_, watch, atFirst, inTheEnd) => {
  const done: string[] = [];
  const { store } = startStore([
    watch(
      work,
      ({ payload }) => payload.charAt(0),
      function* ({ payload }) {
        yield* delay(100);
        done.push(payload);
        throw new Error('Failed');
      },
    ),
  ]);
  for (const name of ['a1', 'b1', 'a2']) store.dispatch(work(name));
  await jest.advanceTimersByTimeAsync(150);
  expect(done).toEqual(atFirst);
  store.dispatch(work('a3'));
  await jest.advanceTimersByTimeAsync(500);
  expect(done).toEqual(inTheEnd);
});

it('handles buffered events past a failure, and unsubscribes when closed or cancelled', async () => {
  const { run } = startStore();
  const unsubscribe = jest.fn();
  const handled: number[] = [];
  function* handle({ id }: { id: number }) {
    yield* delay(100);
    if (id === 1) throw new Error('Failed');
    handled.push(id);
  }
  const channel = openChannel<{ id: number }>((emit, close) => {
    setTimeout(() => [1, 2, 3].forEach(id => emit({ id })));
    setTimeout(close, 10);
    return unsubscribe;
  });
  const { result } = run(() => forEachEvent(channel, handle));
  await jest.advanceTimersByTimeAsync(500);
  await result;
  expect(handled).toEqual([2, 3]);

  const silent = openChannel<{ id: number }>(() => unsubscribe);
  run(() => forEachEvent(silent, handle)).cancel();
  expect(unsubscribe).toHaveBeenCalledTimes(2);
});
