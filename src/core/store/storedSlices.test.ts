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
