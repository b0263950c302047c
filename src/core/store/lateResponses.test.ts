import { createAction } from '@reduxjs/toolkit';

import { delay } from '#/core/store/effects';
import { repeatChanges } from '#/core/store/lateResponses';

import { startStore } from '../../../tests/unit/runningStore';

jest.useFakeTimers();

const change = createAction<string>('test/change');

it('repeats each change once per overlapping request, in the order of the changes', async () => {
  const { store, run, sent } = startStore();
  const request = (duration: number) => run(() => repeatChanges([change], delay(duration))).result;

  const first = request(10);
  store.dispatch(change('before the other requests'));
  const others = Array.from({ length: 5 }, (_, index) => request(20 + index));
  store.dispatch(change('during all'));
  await jest.advanceTimersByTimeAsync(100);
  await Promise.all([first, ...others]);

  const inOrder = ['before the other requests', 'during all'];
  expect(sent(change)).toEqual(Array(7).fill(inOrder.map(change)).flat());
});
