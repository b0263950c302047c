/*
 * Estimates where the elements of a rendered test would lie on a phone, using Yoga and a rough
 * text measure. layOut turns the rendered tree into drafts that own Yoga nodes, calculates once to
 * learn where the safe-area providers lie, pads the safe-area views and calculates again. It then
 * copies the result into plain boxes and frees the nodes. reportLayout walks such boxes and calls
 * the components' layout handlers, which may render anew, so boxes are a snapshot that only
 * another layOut brings up to date.
 */
import { screen } from '@testing-library/react-native';
import { StyleSheet, type TextStyle } from 'react-native';
import type { EdgeInsets } from 'react-native-safe-area-context';
import type { ReactTestRendererJSON } from 'react-test-renderer';
import * as yoga from 'yoga-layout/load';

import { getText } from './deviceFaults';

/** A host element with its place in its parent. */
export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
  element: ReactTestRendererJSON;
  /**
   * Flattened by getStyle, so it includes the base styles and what a scroll view passes to its
   * content.
   */
  style: TextStyle;
  /**
   * Empty for texts and for elements with `display: 'none'`, even if the element itself has
   * children.
   */
  children: Box[];
}

export interface Phone {
  width: number;
  height: number;
  insets: EdgeInsets;
}

/**
 * The value is `never` so that setters for numbers, keywords and percentages fit in one record.
 * Callers have to cast.
 */
type Setter = (node: yoga.Node, value: never) => void;

/**
 * Looks a style keyword up in a Yoga enum by its name there. A keyword that the enum lacks is
 * skipped, which leaves the node's current setting.
 */
const toKeywordSetter =
  (name: keyof yoga.Node, keywords: object): Setter =>
  (node, keyword: string) => {
    // Each match is one letter, with the hyphen before it if there is one: "space-between" becomes
    // "SpaceBetween".
    const pascalCase = keyword.replace(/(^|-)./g, start => start.slice(-1).toUpperCase());
    if (pascalCase in keywords) Reflect.apply(node[name], node, [Reflect.get(keywords, pascalCase)]);
  };

/** How each layout style is passed to Yoga. */
const setters: Record<string, Setter> = {
  position: toKeywordSetter('setPositionType', yoga.PositionType),
  display: toKeywordSetter('setDisplay', yoga.Display),
  overflow: toKeywordSetter('setOverflow', yoga.Overflow),
  flexDirection: toKeywordSetter('setFlexDirection', yoga.FlexDirection),
  flexWrap: toKeywordSetter('setFlexWrap', yoga.Wrap),
  justifyContent: toKeywordSetter('setJustifyContent', yoga.Justify),
  alignContent: toKeywordSetter('setAlignContent', yoga.Align),
  alignItems: toKeywordSetter('setAlignItems', yoga.Align),
  alignSelf: toKeywordSetter('setAlignSelf', yoga.Align),
  flex: (node, value) => node.setFlex(value),
  flexGrow: (node, value) => node.setFlexGrow(value),
  flexShrink: (node, value) => node.setFlexShrink(value),
  flexBasis: (node, value) => node.setFlexBasis(value),
  aspectRatio: (node, value) => node.setAspectRatio(value),
  width: (node, value) => node.setWidth(value),
  height: (node, value) => node.setHeight(value),
  minWidth: (node, value) => node.setMinWidth(value),
  minHeight: (node, value) => node.setMinHeight(value),
  maxWidth: (node, value) => node.setMaxWidth(value),
  maxHeight: (node, value) => node.setMaxHeight(value),
  // Yoga prefers the row or column gutter to the one for all, so the order of these styles does
  // not matter.
  gap: (node, value) => node.setGap(yoga.Gutter.All, value),
  rowGap: (node, value) => node.setGap(yoga.Gutter.Row, value),
  columnGap: (node, value) => node.setGap(yoga.Gutter.Column, value),
};
for (const name of [
  '',
  'Left',
  'Top',
  'Right',
  'Bottom',
  'Start',
  'End',
  'Horizontal',
  'Vertical',
] as const) {
  // The empty name stands for all edges and yields `margin`, `padding`, `borderWidth` and `inset`.
  // Yoga lets a single edge win over these, whatever the order.
  const edge = yoga.Edge[name || 'All'];
  setters[`margin${name}`] = (node, value) => node.setMargin(edge, value);
  setters[`padding${name}`] = (node, value) => node.setPadding(edge, value);
  setters[`border${name}Width`] = (node, value) => node.setBorder(edge, value);
  setters[name.toLowerCase() || 'inset'] = (node, value) => node.setPosition(edge, value);
}

/** Styles that the mocked components leave out, and rough sizes for those that measure themselves. */
const BASE_STYLES: Record<string, TextStyle> = {
  RCTScrollView: { flexGrow: 1, flexShrink: 1, overflow: 'scroll' },
  RCTRefreshControl: { position: 'absolute' },
  WebView: { flex: 1 },
  ActivityIndicator: { minWidth: 20, minHeight: 20 },
};

/**
 * Merges the styles of an element, later entries over earlier ones, so animated values win over
 * `style`, and `style` over the base styles.
 */
const getStyle = ({ type, props }: ReactTestRendererJSON, parent?: ReactTestRendererJSON): TextStyle => {
  const isScrollContent = type === 'View' && parent?.type === 'RCTScrollView';
  // The content view gets its direction and container style from the props of the scroll view
  // around it, not from its own.
  const { horizontal, contentContainerStyle } = isScrollContent ? parent.props : props;
  return StyleSheet.flatten([
    BASE_STYLES[type],
    horizontal && { flexDirection: 'row' },
    isScrollContent && contentContainerStyle,
    props.containerStyle,
    props.style,
    props.jestAnimatedStyle?.value,
  ]);
};

const LETTER_WIDTH = 0.5;
const LINE_HEIGHT = 1.3;

/** A rough measure, since Jest has no fonts. */
const measureText = (
  text: string,
  { fontSize = 14, lineHeight = LINE_HEIGHT * fontSize }: TextStyle,
): yoga.MeasureFunction => {
  // Counts characters only, so line breaks in the text add no height.
  const width = text.length * LETTER_WIDTH * fontSize;
  return (maxWidth, widthMode, maxHeight, heightMode) => {
    // For example, 40 characters at size 14 are 280 wide. In a width of 100 they take 3 lines of
    // 18.2, so 54.6 in height.
    const isWrapped = widthMode !== yoga.MeasureMode.Undefined && width > maxWidth;
    const height = isWrapped ? Math.ceil(width / maxWidth) * lineHeight : lineHeight;
    return {
      width: isWrapped ? maxWidth : width,
      // Devices cut a text that is higher than its box.
      height: heightMode === yoga.MeasureMode.Undefined ? height : Math.min(height, maxHeight),
    };
  };
};

/**
 * A box before its layout is known. Its node is valid only until layOut frees the tree.
 */
type Draft = Pick<Box, 'element' | 'style'> & { node: yoga.Node; children: Draft[] };

/**
 * Loading starts once, on import, and every layOut awaits the same promise.
 */
const engine = yoga.loadYoga();

type Place = Pick<Box, 'left' | 'top' | 'width' | 'height'>;

/** How far the window's insets reach into a safe-area provider at this place in the window. */
const getInsetsAt = ({ left, top, width, height }: Place, phone: Phone): EdgeInsets => ({
  left: Math.max(0, phone.insets.left - left),
  top: Math.max(0, phone.insets.top - top),
  right: Math.max(0, phone.insets.right - (phone.width - left - width)),
  bottom: Math.max(0, phone.insets.bottom - (phone.height - top - height)),
});

/** Pads each `SafeAreaView` with the insets of the nearest provider. The app gives none a padding of its own. */
const padSafeAreas = (
  { element, node, children }: Draft,
  phone: Phone,
  parent = phone.insets,
  x = 0,
  y = 0,
) => {
  // Needs a calculated layout. The padding set below does not change these numbers until the next
  // calculation, so the whole walk sees the first one.
  const { left, top, width, height } = node.getComputedLayout();
  const place = { left: x + left, top: y + top, width, height };
  // A provider 20 below the window's top with a top inset of 47 passes on 27. Without any provider
  // the phone's own insets apply.
  const insets = element.type === 'RNCSafeAreaProvider' ? getInsetsAt(place, phone) : parent;
  if (element.type === 'RNCSafeAreaView') {
    const { edges } = element.props;
    if (edges.left !== 'off') node.setPadding(yoga.Edge.Left, insets.left);
    if (edges.top !== 'off') node.setPadding(yoga.Edge.Top, insets.top);
    if (edges.right !== 'off') node.setPadding(yoga.Edge.Right, insets.right);
    if (edges.bottom !== 'off') node.setPadding(yoga.Edge.Bottom, insets.bottom);
  }
  for (const child of children) padSafeAreas(child, phone, insets, place.left, place.top);
};

/** Lays out what a test has rendered, as React Native does. */
export const layOut = async (phone: Phone): Promise<Box> => {
  const { width, height } = phone;
  const { Config, Node } = await engine;
  const config = Config.create();
  // Keeps Yoga's older, less standard behaviours, which it otherwise leaves out.
  config.setErrata(yoga.Errata.All);
  // Rounds positions and sizes to thirds of a point, as on a screen with three pixels per point.
  config.setPointScaleFactor(3);

  const draft = (element: ReactTestRendererJSON, parent?: ReactTestRendererJSON): Draft => {
    const node = Node.create(config);
    const style = getStyle(element, parent);
    // Styles without a setter, such as colours, do not affect the layout and are passed over.
    for (const [name, value] of Object.entries(style))
      if (value !== undefined && value !== null) setters[name]?.(node, value as never);

    // Yoga refuses children on a node that has a measure function, so nested texts are measured as
    // part of the outer one.
    const isText = ['Text', 'TextInput'].includes(element.type);
    if (isText) node.setMeasureFunc(measureText(getText(element), style));
    const elements = (element.children ?? []).filter(child => typeof child !== 'string');
    const isLeaf = isText || style.display === 'none';
    const children = isLeaf ? [] : elements.map(child => draft(child, element));
    children.forEach((child, place) => node.insertChild(child.node, place));
    return { element, style, node, children };
  };
  const toBox = ({ element, style, node, children }: Draft): Box => ({
    ...node.getComputedLayout(),
    element,
    style,
    children: children.map(toBox),
  });

  // `toJSON` gives null, one element or an array. All become a list under a root of the window's
  // size.
  const children = [screen.toJSON() ?? []].flat();
  const root = draft({ type: 'View', props: { style: { width, height } }, children });
  root.node.calculateLayout(width, height);
  // Must run between the two calculations: it reads positions from the first, and its padding
  // takes effect in the second.
  padSafeAreas(root, phone);
  root.node.calculateLayout(width, height);
  const box = toBox(root);
  // Yoga's memory is not garbage collected. Free it only after toBox has read the nodes.
  root.node.freeRecursive();
  config.free();
  return box;
};

/** Tells the components their sizes. */
export const reportLayout = ({ element, children, ...box }: Box, phone: Phone, x = 0, y = 0) => {
  const { onLayout, onContentSizeChange, onInsetsChange } = element.props;
  const { width, height } = box;
  // Insets depend on the place in the window, while the reported layout stays relative to the
  // parent.
  const place = { left: x + box.left, top: y + box.top, width, height };
  const layout = { x: box.left, y: box.top, width, height };
  onInsetsChange?.({ nativeEvent: { frame: layout, insets: getInsetsAt(place, phone) } });
  onLayout?.({ nativeEvent: { layout }, persist: () => {} });
  // The content comes last, since a refresh control may precede it. Texts and inputs have no child
  // boxes, so their handler is not called.
  const content = children.at(-1);
  if (content) onContentSizeChange?.(content.width, content.height);
  for (const child of children) reportLayout(child, phone, place.left, place.top);
};
