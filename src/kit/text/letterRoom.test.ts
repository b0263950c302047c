import { getLetterRoom } from './letterRoom';

it("extends the text's bounds without affecting layout", () => {
  const style = [{ fontSize: 20, lineHeight: 22, margin: 10 }, { paddingVertical: 4 }];
  const room = { paddingTop: 6.4, marginTop: 7.6, paddingBottom: 6.4, marginBottom: 7.6 };
  expect(getLetterRoom(style)).toEqual(room);
  expect(getLetterRoom(style, 2)).toEqual({ ...room, paddingBottom: 5.4, marginBottom: 8.6 });
});

it('keeps the last line of a text without a line height from being rounded away', () => {
  const room = { paddingTop: 4, marginTop: 0, paddingBottom: 4.1, marginBottom: -0.1 };
  expect(getLetterRoom({ fontSize: 20, paddingVertical: 4 })).toEqual(room);
});

it('leaves a margin that is no number as it is', () =>
  expect(getLetterRoom({ fontSize: 20, lineHeight: 22, margin: 'auto' })).toBeUndefined());
