import { createNextState } from '@reduxjs/toolkit';

import { readSlices, writeSlices } from '#/core/store/storedSlices';
import { keyValueStorage } from '#/platform/keyValueStorage';

const whole = { slices: ['forum'], itemMaps: [], secrets: {} };
const byItem = { ...whole, itemMaps: ['forum.messages'] };
const stateWith = (items: object) => ({ forum: { talks: [1], messages: { page: 2, items } } });

it('stores a nested map item by item, also one that was stored whole before', async () => {
  const first = { text: 'first' };
  const before = stateWith({ 1: first, 2: { text: 'second' } });
  await writeSlices(whole, undefined, before);
  expect(await readSlices(byItem)).toEqual({ slices: before, isOutdated: true });
  await writeSlices(byItem, undefined, before);

  const writeBatch = jest.spyOn(keyValueStorage, 'writeBatch');
  const after = stateWith({ 1: first, 3: { text: 'third' } });
  await writeSlices(byItem, before, after);
  expect(writeBatch).toHaveBeenCalledWith({ 'root/forum/2': null, 'root/forum/3': '{"text":"third"}' });
  expect(await readSlices(byItem)).toEqual({ slices: after, isOutdated: false });
});

it('spares Immer the content of restored items', async () => {
  const before = stateWith({ 1: { replies: ['first'] } });
  await writeSlices(byItem, undefined, before);
  const { slices } = await readSlices(byItem);

  const after = createNextState(slices as typeof before, ({ forum }) => void forum.talks.push(2));
  const [message] = Object.values(after.forum.messages.items);
  expect(Object.isFrozen(after.forum.messages)).toBe(true);
  expect(Object.isFrozen(message.replies)).toBe(false);
});
