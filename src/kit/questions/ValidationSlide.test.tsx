/*
 * Checks that the send button stays within the window at three heights, while the illustration
 * gives way: first it shrinks, then it disappears.
 */
import { layOutWindow } from '../../../tests/unit/layOutWindow';
import { show } from '../../../tests/unit/show';

import { ValidationSlide } from './ValidationSlide';

it.each([
  { height: 500, illustration: 'whole' },
  { height: 280, illustration: 'smaller' },
  { height: 150, illustration: 'hidden' },
])('shows the button and the $illustration illustration at a height of $height', async expected => {
  show(<ValidationSlide nbAnswered={3} nbQuestions={4} onPress={() => {}} />);
  const find = await layOutWindow(590, expected.height);

  const [button] = find(({ props }) => props.accessibilityLabel === 'Send');
  expect(button!.bottom).toBeLessThanOrEqual(expected.height);
  const [image] = find(({ type }) => type === 'Image');
  // A hidden illustration is still laid out and only has no opacity, so this takes precedence over
  // its size.
  const isHidden = find((_, { style }) => style.opacity === 0).length > 0;
  // Below a height of 100, the image counts as smaller.
  const size = image!.bottom - image!.top < 100 ? 'smaller' : 'whole';
  expect(isHidden ? 'hidden' : size).toBe(expected.illustration);
});
