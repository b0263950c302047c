import { colors, getColorByInitials, lightenColor, systemColors } from './colors';

it.each([
  ['#0f4c81', 5, '#1772c2'],
  ['rgb(15, 76, 129)', undefined, '#1772c2'],
  ['rebeccapurple', 1, '#7038a8'],
  ['hsl(0, 100%, 40%)', 20, '#ffffff'],
  ['#808080', 5, '#c0c0c0'],
  ['black', 5, '#0d0d0d'],
  ['#fff', 5, '#ffffff'],
])('lightens %s by %s', (color, amount, expected) => {
  expect(lightenColor(color, amount)).toBe(expected);
});

it('returns an invalid colour unchanged, with a warning', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  expect(lightenColor('no colour')).toBe('no colour');
  expect(warn).toHaveBeenCalledWith('lightenColor: invalid color', 'no colour');
});

it("takes the colour of the user's chat bubbles from the build", () => {
  expect(systemColors.chat.messages.my_messages_background).toBe(lightenColor(colors.primary, 20));
});

it.each([
  ['A', 'A', '#B71C1C'],
  ['Z', 'Z', '#E65100'],
  ['É', 'm', '#F57F17'],
  ['', '', '#B71C1C'],
])('picks the avatar colour of "%s" and "%s"', (first, second, expected) => {
  expect(getColorByInitials(first, second)).toBe(expected);
});
