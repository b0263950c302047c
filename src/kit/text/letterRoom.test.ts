import { getLetterRoom } from './letterRoom';

it("extends the text's bounds without affecting layout", () => {
  const style = [{ fontSize: 20, lineHeight: 22, margin: 10 }, { paddingVertical: 4 }];
  const room = { paddingTop: 6.4, marginTop: 7.6, paddingBottom: 6.4, marginBottom: 7.6 };
  expect(getLetterRoom(style)).toEqual(room);
  expect(getLetterRoom(style, 2)).toEqual({ ...room, paddingBottom: 5.4, marginBottom: 8.6 });
});

it.each([{ fontSize: 20 }, { fontSize: 20, lineHeight: 22, margin: 'auto' }] as const)(
  'leaves %j as it is',
  style => expect(getLetterRoom(style)).toBeUndefined(),
);
