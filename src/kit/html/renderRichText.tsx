/*
 * Turns a parsed rich text into React Native elements. Nodes are walked recursively, and a flow
 * passed down with them carries the text style, the inline elements around a node and flags such
 * as upper case. Inline content is gathered as flat leaves until a block or the end closes the
 * line, and the blocks go between these lines as finished elements. Only when a line is rendered
 * are its leaves nested again into text elements. Containers and list items start the same walk
 * for their own children.
 */
import { cloneElement, Fragment, type ReactElement, type ReactNode } from 'react';
import { type Role, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { nativeTouches } from '#/kit/media/nativeTouches';
import { VideoPlayer } from '#/kit/media/VideoPlayer';
import { emojiUtils } from '#/kit/text/emojiUtils';
import { getLetterRoom } from '#/kit/text/letterRoom';
import { textLink } from '#/kit/text/textLink';
import { getStartSide } from '#/kit/text/textSides';
import { metrics } from '#/kit/theme/metrics';
import { IframeRenderer } from '#/kit/web/IframeRenderer';
import { device } from '#/platform/device';

import { collapseSpaces, type Leaf, trimLines } from './lineContent';
import { openLink } from './links';
import { ListMarker } from './ListMarker';
import { RichImage } from './RichImage';
import { RichTable } from './RichTable';
import { enterBlock, enterInline, type Flow, type RichTextContext } from './richTextFlow';
import { BLOCK_MARGIN } from './richTextStyles';
import {
  getClasses,
  getEmoticonCode,
  getMediaUrl,
  isBlock,
  isIgnored,
  isTag,
  isText,
  type RichTextElement,
  type RichTextNode,
} from './richTextTree';

/**
 * A run of inline content that becomes one text element. It has at least one leaf, because empty
 * runs are never stored.
 */
interface Line {
  leaves: Leaf[];
  style: TextStyle;
  onLongPressLink?: () => void;
}

type Piece = Line | ReactElement;

const FILE_MARK = '\u00a0📎';
const HEADING = /^h[1-6]$/;

const isBrowser = device.system === 'web';

const isLine = (piece: Piece): piece is Line => 'leaves' in piece;

/**
 * The innermost link wins when several surround the same place.
 */
const getLink = ({ spans }: Flow) => {
  const href = spans.findLast(span => span.href)?.href;
  return href ? () => openLink(href) : undefined;
};

/**
 * Rebuilds the nesting from flat leaves, one span level per call. Take "a" inside a bold span, "b"
 * inside the same bold span and an italic one, and a plain "c". The first call groups "a" and "b"
 * under bold and adds "c" as a string; the call for the next level finds "a" plain and wraps "b"
 * in italic.
 */
function renderLeaves(
  leaves: Leaf[],
  onLongPressLink?: () => void,
  depth = 0,
  outerHref?: string,
): ReactNode {
  const parts: (string | ReactElement)[] = [];
  for (let start = 0, end = 0; start < leaves.length; start = end) {
    const span = leaves[start]?.spans[depth];
    // Spans are compared by identity, so leaves of one element must share the same span object.
    // The length check is essential: past the end the lookup gives undefined, which equals the
    // span of plain leaves, and the loop would not stop.
    while (end < leaves.length && leaves[end]?.spans[depth] === span) end += 1;
    const group = leaves.slice(start, end);
    const href = span?.href ?? outerHref;
    const linkProps = href && { ...textLink(() => openLink(href)), onLongPress: onLongPressLink };
    // Plain strings need no link of their own, but an emoticon is an element and receives the
    // link's properties when an address applies at this level.
    if (!span) {
      for (const { content } of group)
        parts.push(typeof content === 'string' || !linkProps ? content : cloneElement(content, linkProps));
      continue;
    }
    parts.push(
      <Text
        key={start}
        allowFontScaling={false}
        style={isBrowser ? span.style : [span.style, styles.part]}
        {...linkProps}
      >
        {/* TalkBack presses only the innermost text. */}
        {renderLeaves(group, onLongPressLink, depth + 1, device.system === 'android' ? href : undefined)}
      </Text>,
    );
  }
  // Parts that are all strings are joined into one, so a simple text has a single string as its
  // child.
  return parts.every(part => typeof part === 'string') ? parts.join('') : parts;
}

/** Screen readers would press a link that is the whole text where it was before the page scrolled. */
const separateLink = (leaves: Leaf[]): Leaf[] =>
  !isBrowser && leaves.at(-1)?.spans.some(({ href }) => href)
    ? [...leaves, { content: '\u200b', spans: [] }]
    : leaves;

/**
 * Devices have one line height for all parts of a text. If that would cut a larger part, or spread the lines after a
 * break, each line takes its natural height.
 */
function getLineStyle({ leaves, style }: Line): Pick<TextStyle, 'fontSize' | 'lineHeight'> {
  let first: TextStyle | undefined;
  /** Of the highest part in each line, from the last line to the first. An empty line has 0. */
  const lineHeights = [0];
  for (const { isBreak, spans } of leaves) {
    if (isBreak) {
      lineHeights.unshift(0);
      continue;
    }
    const part = StyleSheet.flatten([style, ...spans.map(span => span.style)]);
    first ??= part;
    // Index 0 is the line being read, because each break puts a new entry in front.
    lineHeights[0] = Math.max(lineHeights[0] ?? 0, part.lineHeight ?? 0);
  }
  // The first part counts rather than the block, because one span may enclose the whole text. A
  // text made only of breaks falls back to the block's style.
  const { fontSize, lineHeight = 0 } = first ?? style;
  const isFitting = lineHeights.every(height => height === 0 || height === lineHeight);
  return { fontSize, lineHeight: lineHeight > 0 && isFitting ? lineHeight : undefined };
}

function renderPiece(piece: Piece, key: number, box?: ViewStyle, role?: Role): ReactElement {
  if (!isLine(piece)) return piece;
  const { leaves, style, onLongPressLink } = piece;
  // The line height is set after the other styles, so an undefined one also cancels the height
  // they hold.
  const { fontSize, lineHeight } = isBrowser ? style : getLineStyle(piece);
  // Trimming removes a no-break space too, so a paragraph that holds only a break keeps its height
  // but is hidden from screen readers.
  const isEmpty = leaves.every(({ content }) => typeof content === 'string' && !content.trim());
  return (
    <Text
      key={key}
      role={role}
      aria-hidden={isEmpty || undefined}
      allowFontScaling={false}
      style={[style, box, { lineHeight }, getLetterRoom([style, box, { fontSize, lineHeight }])]}
    >
      {renderLeaves(separateLink(leaves), onLongPressLink)}
    </Text>
  );
}

const renderPieces = (pieces: Piece[]) => pieces.map((piece, index) => renderPiece(piece, index));

/** Groups inline content into lines between the blocks. */
function getPieces(nodes: RichTextNode[], flow: Flow): Piece[] {
  const pieces: Piece[] = [];
  let leaves: Leaf[] = [];

  // Closes the current run and starts a new one. White space between two blocks collapses to
  // nothing and adds no piece.
  const endLine = () => {
    const shown = flow.isPreformatted ? trimLines(leaves) : collapseSpaces(leaves);
    const { onLongPressLink } = flow.context;
    if (shown.length > 0) pieces.push({ leaves: shown, style: flow.text, onLongPressLink });
    leaves = [];
  };

  // The surrounding flow can be deeper than the block's own, for instance inside a link. Lines
  // take their style from the block, and the inline differences travel in the spans.
  const addElement = (element: RichTextElement, around: Flow) => {
    if (isIgnored(element)) return;
    if (element.name === 'br') {
      leaves.push({ content: '\n', spans: around.spans, isBreak: true });
    } else if (getClasses(element).includes('fr-emoticon')) {
      const code = getEmoticonCode(element);
      if (code)
        leaves.push({ content: emojiUtils.codeToComponent(code, `e${leaves.length}`), spans: around.spans });
    } else if (isBlock(element)) {
      // The text before the block has to be closed first, to keep the document's order. It also
      // makes the number of pieces equal to the block's index, which serves as its key.
      endLine();
      const block = renderBlock(element, around, pieces.length);
      if (block) pieces.push(block);
    } else {
      const inner = enterInline(element, around);
      element.children.forEach(child => add(child, inner));
      // The mark takes the spans around the element, so it stays outside the element's own span.
      if (getClasses(element).includes('fr-file')) leaves.push({ content: FILE_MARK, spans: around.spans });
    }
  };

  // Nodes that are neither tags nor text, such as comments, add nothing.
  const add = (node: RichTextNode, around: Flow) => {
    if (isTag(node)) addElement(node, around);
    if (!isText(node)) return;
    leaves.push({ content: around.isUppercase ? node.data.toUpperCase() : node.data, spans: around.spans });
  };

  nodes.forEach(node => add(node, flow));
  // Text after the last block would be lost without this call.
  endLine();
  return pieces;
}

function renderContainer(element: RichTextElement, flow: Flow, key: number): ReactElement | null {
  const [box, inner] = enterBlock(element, flow);
  const pieces = getPieces(element.children, inner);
  const [only] = pieces;
  // A block without content disappears, and the caller adds no piece for it.
  if (!only) return null;
  // Most paragraphs are a single text and need no wrapper view.
  const hasFrame = 'borderTopWidth' in box;
  // A border needs a view of its own, so a framed block keeps the wrapper even around a single
  // text.
  if (pieces.length === 1 && isLine(only) && !hasFrame) {
    return renderPiece(only, key, box, HEADING.test(element.name) ? 'heading' : undefined);
  }
  return (
    <View key={key} style={[flow.isInList && styles.spaced, box]}>
      {renderPieces(pieces)}
    </View>
  );
}

/** A list's items, and between them the runs of whatever else it holds. */
function groupListChildren({ children }: RichTextElement) {
  // Loose text, two items and another text give four groups: an array, two elements and an array.
  // Neighbouring nodes that aren't items share one array, so they can flow into one line.
  const groups: (RichTextElement | RichTextNode[])[] = [];
  for (const child of children) {
    const last = groups.at(-1);
    if (isTag(child) && child.name === 'li') groups.push(child);
    else if (Array.isArray(last)) last.push(child);
    else groups.push([child]);
  }
  return groups;
}

function renderList(element: RichTextElement, flow: Flow, key: number): ReactElement {
  const [box, inner] = enterBlock(element, flow);
  const inList = { ...inner, isInList: true };
  // Counted apart from the index, because loose content between items takes an index but no
  // number.
  let count = 0;
  return (
    <View key={key} style={[styles.list, box]}>
      {groupListChildren(element).map((item, index) => {
        // White space between items yields no pieces, so its empty fragment adds no gap to the
        // list.
        if (Array.isArray(item))
          return <Fragment key={index}>{renderPieces(getPieces(item, inList))}</Fragment>;
        const [itemBox, itemFlow] = enterBlock(item, inList);
        return (
          <View key={index} style={[styles.listItem, itemBox]}>
            <ListMarker
              list={element}
              index={count++}
              baseStyle={flow.context.baseStyle}
              isRTL={inner.isRTL}
            />
            <View style={[styles.spaced, styles.itemContent]}>
              {renderPieces(getPieces(item.children, itemFlow))}
            </View>
          </View>
        );
      })}
    </View>
  );
}

function renderVideo(element: RichTextElement, { context }: Flow, key: number): ReactElement | null {
  const uri = getMediaUrl(element);
  if (!uri) return null;
  // The frame has a 16:9 shape, so a width of 320 gives a height of 180.
  const width = context.staticContentMaxWidth - (context.isStepScreen ? metrics.GRIDx9 : 0);
  return (
    <View
      {...nativeTouches}
      key={key}
      style={[styles.media, context.tagsStyles.video, { width, height: (width * 9) / 16 }]}
    >
      <VideoPlayer uri={uri} />
    </View>
  );
}

function renderFrame(element: RichTextElement, { context }: Flow, key: number): ReactElement {
  // These sizes were meant for desktop.
  const { width, height, ...attributes } = element.attribs;
  return (
    <IframeRenderer
      key={key}
      htmlAttribs={attributes}
      passProps={context}
      isStepScreen={context.isStepScreen}
      style={BLOCK_MARGIN}
    />
  );
}

/**
 * Gives the element for one block, or null if there is nothing to show. Names without a case of
 * their own become containers, whose children go through getPieces again.
 */
function renderBlock(element: RichTextElement, flow: Flow, key: number): ReactElement | null {
  switch (element.name) {
    case 'ul':
    case 'ol':
      return renderList(element, flow, key);
    case 'hr':
      return <View key={key} style={enterBlock(element, flow)[0]} />;
    // An image is a block and sits in no text element that could take the press. The link around
    // it is therefore found in the flow and handed to the image itself.
    case 'img':
      return (
        <RichImage
          key={key}
          element={element}
          maxWidth={flow.context.staticContentMaxWidth}
          isRTL={flow.isRTL}
          style={enterBlock(element, flow)[0]}
          onPress={getLink(flow)}
          onLongPress={flow.context.onLongPressLink}
        />
      );
    case 'video':
      return renderVideo(element, flow, key);
    case 'iframe':
      return renderFrame(element, flow, key);
    case 'table':
      return <RichTable key={key} table={element} context={flow.context} />;
    default:
      return renderContainer(element, flow, key);
  }
}

/**
 * The starting flow has no spans and no flags. The base style is spread last, so an alignment in
 * it overrides the one derived from the direction.
 */
export function renderRichText(nodes: RichTextNode[], context: RichTextContext, isRTL: boolean): ReactNode {
  const flow: Flow = {
    context,
    text: { textAlign: getStartSide(isRTL), ...context.baseStyle },
    spans: [],
    isRTL,
    isUppercase: false,
    isPreformatted: false,
    isInList: false,
  };
  return renderPieces(getPieces(nodes, flow));
}

const styles = StyleSheet.create({
  /** Left to the whole text. */
  part: { lineHeight: undefined, textAlign: undefined },
  media: { alignSelf: 'center' },
  list: { gap: metrics.GRIDx1 },
  listItem: { flexDirection: 'row', gap: 10 },
  itemContent: { flex: 1 },
  spaced: { gap: BLOCK_MARGIN.marginTop },
});
