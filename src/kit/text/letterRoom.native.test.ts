import { device } from '#/platform/device';

import { getLetterRoom } from './letterRoom';

it('moves the edge that would cut letters off, and nothing around it', () => {
  const style = [{ fontSize: 20, lineHeight: 22, margin: 10 }, { paddingVertical: 4 }];
  const room =
    device.system === 'ios' ? { paddingTop: 6.4, marginTop: 7.6 } : { paddingBottom: 5.4, marginBottom: 8.6 };
  expect(getLetterRoom(style)).toEqual(room);
});

it.each([{ fontSize: 20 }, { fontSize: 20, lineHeight: 22, margin: 'auto' }] as const)(
  'leaves %j as it is',
  style => expect(getLetterRoom(style)).toBeUndefined(),
);
