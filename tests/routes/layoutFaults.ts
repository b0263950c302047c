import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { getText } from './deviceFaults';
import type { Box } from './layout';

type Frame = Omit<Box, 'style' | 'children'>;

/** On Android these handle touches themselves, and get them only within the bounds of every ancestor. */
const NATIVE_CONTROLS = [
  'RCTScrollView',
  'TextInput',
  'WebView',
  'VideoView',
  'Pdf',
  'RNCAndroidDropdownPicker',
];
const CONTENT = [...NATIVE_CONTROLS, 'Image', 'ActivityIndicator'];

const describe = ({ element }: Frame) => `<${element.type}> "${getText(element).trim().slice(0, 60)}"`;

const isHidden = ({ style }: Box) => style.display === 'none' || style.opacity === 0;

const hasContent = (box: Box): boolean => {
  if (isHidden(box)) return false;
  if (box.element.type === 'Text') return getText(box.element) !== '';
  return CONTENT.includes(box.element.type) || box.children.some(hasContent);
};

const findCollapsed = (box: Box): string[] => {
  if (isHidden(box)) return [];
  if (box.width > 0 && box.height > 0) return box.children.flatMap(findCollapsed);
  return hasContent(box) ? [`no room for ${describe(box)}`] : [];
};

/** Drags from the edge of the screen belong to the system, so a row may stick out by the page's padding. */
const isWithin = ({ left, top, width, height }: Frame, box: Box) =>
  left >= -metrics.PAGE_PADDING &&
  left + width <= box.width + metrics.PAGE_PADDING &&
  top > -1 &&
  top + height < box.height + 1;

const getShift = ({ style }: Box, axis: 'translateX' | 'translateY') =>
  [style.transform ?? []].flat().reduce((sum, step) => sum + Number(Object(step)[axis] ?? 0), 0);

const toParent = (frame: Frame, box: Box): Frame => ({
  ...frame,
  left: frame.left + box.left + getShift(box, 'translateX'),
  top: frame.top + box.top + getShift(box, 'translateY'),
});

const findUnreachable = (root: Box) => {
  const faults: string[] = [];
  /** Returns the reachable native controls in a box, placed in its parent. */
  const collect = (box: Box): Frame[] => {
    const { type, props } = box.element;
    if (isHidden(box) || props['aria-hidden']) return [];
    const controls: Frame[] = NATIVE_CONTROLS.includes(type) ? [{ ...box, left: 0, top: 0 }] : [];
    for (const control of box.children.flatMap(collect)) {
      // What a scroll view holds can be scrolled into its bounds.
      if (type === 'RCTScrollView') continue;
      if (isWithin(control, box)) controls.push(control);
      else faults.push(`${describe(control)} is out of reach`);
    }
    return controls.map(control => toParent(control, box));
  };
  collect(root);
  return faults;
};

/** Finds content without a size and, on Android, controls that touches cannot reach. */
export const findLayoutFaults = (root: Box) => [
  ...findCollapsed(root),
  ...(device.system === 'android' ? findUnreachable(root) : []),
];
