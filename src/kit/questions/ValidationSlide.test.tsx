import { act, screen } from '@testing-library/react-native';

import { type Box, layOut, reportLayout } from '../../../tests/routes/layout';
import { show } from '../../../tests/unit/show';

import { ValidationSlide } from './ValidationSlide';

const insets = { top: 0, left: 0, right: 0, bottom: 0 };

/** The boxes that match, from the top of the window. */
const find = (box: Box, matches: (box: Box) => boolean, top = 0): Box[] => {
  const placed = { ...box, top: top + box.top };
  if (matches(box)) return [placed];
  return box.children.flatMap(child => find(child, matches, placed.top));
};

const layOutSlide = async (height: number) => {
  const window = { width: 590, height, insets };
  const getTree = () => layOut([screen.toJSON() ?? []].flat(), window);
  const firstLayout = await getTree();
  act(() => reportLayout(firstLayout, window));
  const page = await getTree();
  const [button] = find(page, ({ element }) => element.props.accessibilityLabel === 'Send');
  const [image] = find(page, ({ element }) => element.type === 'Image');
  const isImageHidden = find(page, ({ style }) => style.opacity === 0).length > 0;
  return { buttonEnd: button!.top + button!.height, imageHeight: image!.height, isImageHidden };
};

it('keeps the button in a short window, where the illustration shrinks and then hides', async () => {
  show(<ValidationSlide nbAnswered={3} nbQuestions={4} onPress={() => {}} />);
  expect(await layOutSlide(500)).toMatchObject({ imageHeight: 100, isImageHidden: false });

  const short = await layOutSlide(280);
  expect(short.buttonEnd).toBeLessThanOrEqual(280);
  expect(short.imageHeight).toBeLessThan(100);
  expect(short.isImageHidden).toBe(false);

  const shorter = await layOutSlide(150);
  expect(shorter.buttonEnd).toBeLessThanOrEqual(150);
  expect(shorter.isImageHidden).toBe(true);
});
