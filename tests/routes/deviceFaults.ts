import { StyleSheet } from 'react-native';
import type { ReactTestRendererJSON, ReactTestRendererNode } from 'react-test-renderer';

const NATIVE_STYLES: object = jest.requireActual(
  'react-native/Libraries/Components/View/ReactNativeStyleAttributes',
).default;

/** React Navigation sets these on every platform. */
const IGNORED_STYLES = ['visibility'];

const TEXT_HOSTS = ['Text', 'TextInput'];

const KEYWORDS: Record<string, unknown[]> = {
  position: ['absolute', 'relative', 'static'],
  display: ['flex', 'none', 'contents'],
  overflow: ['visible', 'hidden', 'scroll'],
  cursor: ['auto', 'pointer'],
  outlineStyle: ['solid', 'dotted', 'dashed'],
  textAlign: ['auto', 'left', 'right', 'center', 'justify'],
};

/** Devices parse CSS strings in these, units included. */
const CSS_SYNTAX = ['boxShadow', 'filter', 'transform', 'transformOrigin', 'experimental_backgroundImage'];
const BROWSER_VALUE =
  /^-?[\d.]+(px|r?em|ch|[ds]?v[wh]|vmin|vmax)$|(calc|var|env)\(|^(inherit|(fit|min|max)-content)$/;

const hasInvalidNumber = (value: unknown): boolean => {
  if (typeof value === 'number') return !Number.isFinite(value);
  if (typeof value === 'string') return /NaN|Infinity/.test(value);
  return typeof value === 'object' && value !== null && Object.values(value).some(hasInvalidNumber);
};

const getStyleFault = (name: string, value: unknown) => {
  if (value === undefined || value === null || IGNORED_STYLES.includes(name)) return undefined;
  if (!(name in NATIVE_STYLES)) return 'browser-only style';
  if (hasInvalidNumber(value)) return 'invalid number';
  if (name === 'fontSize' && Number(value) <= 0) return 'font size must be positive';
  if (KEYWORDS[name]?.includes(value) === false) return 'browser-only value';
  if (!CSS_SYNTAX.includes(name) && BROWSER_VALUE.test(String(value))) return 'browser-only value';
  return undefined;
};

const getStyleFaults = ({ props }: ReactTestRendererJSON) =>
  [props.style, props.contentContainerStyle]
    .flatMap(style => Object.entries(StyleSheet.flatten<object>(style) ?? {}))
    .flatMap(([name, value]) => {
      const fault = getStyleFault(name, value);
      return fault
        ? [`${fault} (${name}: ${typeof value === 'object' ? JSON.stringify(value) : value})`]
        : [];
    });

/** Android throws on a number here. */
const getStateFaults = ({ props }: ReactTestRendererJSON) =>
  Object.entries<unknown>(props.accessibilityState ?? {}).flatMap(([name, value]) =>
    typeof value === 'number' ? [`number for a boolean (${name}: ${value})`] : [],
  );

/** Devices remove a view that only arranges its children, and its label with it. */
const getLabelFaults = ({ type, props }: ReactTestRendererJSON) => {
  const isLabelled = type === 'View' && props.role === 'img' && props['aria-label'];
  const isKept =
    props.accessible || props.collapsable === false || StyleSheet.flatten(props.style)?.backgroundColor;
  return isLabelled && !isKept ? [`lost label (${props['aria-label']})`] : [];
};

/** Android announces changes of a text only with `accessibilityLiveRegion`. */
const getLiveFaults = ({ type, props }: ReactTestRendererJSON) =>
  type === 'Text' && props['aria-live'] ? ['live region on a text'] : [];

/** Devices align a whole text like its first part. */
const getPartFaults = ({ type, children }: ReactTestRendererJSON) => {
  const isAligned = (part: ReactTestRendererNode) =>
    typeof part !== 'string' && StyleSheet.flatten(part.props.style)?.textAlign;
  return type === 'Text' && children?.some(isAligned) ? ['alignment of a part'] : [];
};

export const getText = (node: ReactTestRendererNode): string =>
  typeof node === 'string' ? node : (node.children ?? []).map(getText).join(' ');

const visit = (node: ReactTestRendererJSON): string[] => {
  const children = node.children ?? [];
  const looseTexts = TEXT_HOSTS.includes(node.type)
    ? []
    : children.filter(child => typeof child === 'string');
  const faults = [
    ...looseTexts.map(text => `text outside <Text> ("${text}")`),
    ...getStateFaults(node),
    ...getLabelFaults(node),
    ...getLiveFaults(node),
    ...getPartFaults(node),
    ...getStyleFaults(node),
  ];
  return [
    ...faults.map(fault => `${fault} in <${node.type}> "${getText(node).slice(0, 60)}"`),
    ...children.flatMap(child => (typeof child === 'string' ? [] : visit(child))),
  ];
};

/** Finds what a browser tolerates in a rendered tree, but iOS or Android rejects or ignores. */
export const findDeviceFaults = (tree: ReactTestRendererJSON | ReactTestRendererJSON[] | null) =>
  [tree ?? []].flat().flatMap(visit);
