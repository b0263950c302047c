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

const describe = ({ element }: Frame) => {
  const text = getText(element).trim() || element.props.accessibilityLabel;
  return `<${element.type}> "${String(text ?? '').slice(0, 60)}"`;
};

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

const getScale = ({ style }: Box) =>
  [style.transform ?? []].flat().reduce((product, step) => product * Number(Object(step).scale ?? 1), 1);

const toParent = (frame: Frame, box: Box): Frame => {
  const scale = getScale(box);
  const fromCentre = (start: number, size: number) => size / 2 + scale * (start - size / 2);
  return {
    ...frame,
    left: box.left + getShift(box, 'translateX') + fromCentre(frame.left, box.width),
    top: box.top + getShift(box, 'translateY') + fromCentre(frame.top, box.height),
    width: scale * frame.width,
    height: scale * frame.height,
  };
};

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

/** How far two frames overlap. Negative for the gap between them. */
const getOverlap = (one: Frame, other: Frame) =>
  Math.min(
    one.left + one.width - other.left,
    other.left + other.width - one.left,
    one.top + one.height - other.top,
    other.top + other.height - one.top,
  );

/** What shows of a frame in a box that clips its content. */
const clip = (frame: Frame, box: Box): Frame => {
  const left = Math.max(frame.left, 0);
  const top = Math.max(frame.top, 0);
  return {
    ...frame,
    left,
    top,
    width: Math.min(frame.left + frame.width, box.width) - left,
    height: Math.min(frame.top + frame.height, box.height) - top,
  };
};

/** Points at a control's edge that a neighbour's hit slop may cover. */
const HIT_SLOP_TOLERANCE = 5;

/**
 * Finds controls whose hit slop covers a neighbour: both systems first ask the topmost view, usually the later one,
 * whether a touch is its own. A control that lies on another, like a button in the corner of a card, may cover it.
 */
const findStolenTouches = (root: Box) => {
  const faults: string[] = [];
  /** Returns the visible controls in a box, placed in its parent. */
  const collect = (box: Box): Frame[] => {
    const { type, props } = box.element;
    if (isHidden(box) || props['aria-hidden']) return [];
    const controls: Frame[] = [];
    for (const child of box.children) {
      const siblings = collect(child);
      for (const control of siblings) {
        const hitSlop = control.element.props.hitSlop?.top ?? 0;
        const victim = controls.find(other => {
          const overlap = getOverlap(control, other);
          return overlap <= HIT_SLOP_TOLERANCE && overlap + hitSlop > HIT_SLOP_TOLERANCE;
        });
        if (victim) faults.push(`${describe(control)} takes touches from ${describe(victim)}`);
      }
      controls.push(...siblings);
    }
    if (props.onClick) controls.push({ ...box, left: 0, top: 0 });
    const isClipping = type === 'RCTScrollView' || box.style.overflow === 'hidden';
    return controls
      .map(control => (isClipping ? clip(control, box) : control))
      .filter(({ width, height }) => width > 0 && height > 0)
      .map(control => toParent(control, box));
  };
  collect(root);
  return faults;
};

/** iOS ignores drags that start below a scroll view's content, or beside it. */
const findUndraggable = (box: Box): string[] => {
  if (isHidden(box)) return [];
  const faults = box.children.flatMap(findUndraggable);
  const content = box.children.at(-1);
  if (box.element.type !== 'RCTScrollView' || box.element.props.horizontal || !content) return faults;

  const isPullable = box.children.some(({ element }) => element.type === 'RCTRefreshControl');
  if (isPullable && content.height < box.height - 1)
    faults.push(`${describe(box)} cannot be pulled below its content`);
  // A maximum width may be reached only on tablets.
  if (content.left > 1 || content.style.maxWidth)
    faults.push(`${describe(box)} cannot be scrolled beside its content`);
  return faults;
};

/**
 * Finds content without a size and controls that take their neighbour's touches. On Android also those that are out
 * of reach, and on iOS pages that can be scrolled or refreshed only by dragging their content.
 */
export const findLayoutFaults = (root: Box) => [
  ...findCollapsed(root),
  ...findStolenTouches(root),
  ...(device.system === 'android' ? findUnreachable(root) : findUndraggable(root)),
];
