import { act } from '@testing-library/react-native';
import type { ReactTestRendererJSON } from 'react-test-renderer';

import { type Box, layOut, reportLayout } from '../routes/layout';

type Matcher = (element: ReactTestRendererJSON, box: Box) => boolean;

const NO_INSETS = { top: 0, left: 0, right: 0, bottom: 0 };

const find = (box: Box, matches: Matcher, parentTop = 0): { top: number; bottom: number }[] => {
  const top = parentTop + box.top;
  const found = matches(box.element, box) ? [{ top, bottom: top + box.height }] : [];
  return [...found, ...box.children.flatMap(child => find(child, matches, top))];
};

/** Lays out what a test has rendered, and finds elements with their edges in the window. */
export const layOutWindow = async (width: number, height: number, insets = NO_INSETS) => {
  const window = { width, height, insets };
  const firstLayout = await layOut(window);
  act(() => reportLayout(firstLayout, window));
  const root = await layOut(window);
  return (matches: Matcher) => find(root, matches);
};
