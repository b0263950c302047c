import { DomHandler, DomUtils, Parser, parseDocument } from 'htmlparser2';

import { LinkService } from '#/core/services/LinkService';

export type RichTextNode = ReturnType<typeof parseDocument>['childNodes'][number];
export type RichTextElement = Extract<RichTextNode, { attribs: Record<string, string> }>;

export const { isTag, isText } = DomUtils;

const LINE_CHARACTERS = '0123456789+-=()';
const RAISED_CHARACTERS: Partial<Record<string, string>> = { sup: '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁼⁽⁾', sub: '₀₁₂₃₄₅₆₇₈₉₊₋₌₍₎' };

/** Native text has no superscript or subscript, but "m²" must not become "m2". */
function raise(element: RichTextElement) {
  const [text, ...others] = element.children;
  const raised = RAISED_CHARACTERS[element.name];
  if (!raised || !text || !isText(text) || others.length > 0) return;
  const positions = Array.from(text.data, character => LINE_CHARACTERS.indexOf(character));
  if (positions.includes(-1)) return;
  element.name = 'span';
  text.data = positions.map(position => raised[position]).join('');
}

/** Tables are left alone: a web view renders them. */
function rewrite(node: RichTextNode) {
  if (!isTag(node) || node.name === 'table') return;
  // Native text cannot scroll to a place within it.
  if (node.name === 'a' && node.attribs.href?.startsWith('#')) node.name = 'span';
  if (node.name === 'pre') {
    node.name = 'p';
    node.attribs.class = 'custom-pre';
  }
  raise(node);
  node.children.forEach(rewrite);
}

function completeUrls({ attribs }: RichTextElement) {
  if (attribs.href) attribs.href = LinkService.completeUrl(attribs.href);
  if (attribs.src) attribs.src = LinkService.secureUrl(LinkService.completeUrl(attribs.src));
}

/** Far deeper than real content. Thousands of nested elements would overflow the stack. */
const DEEPEST_LEVEL = 100;

/** Below that depth only the text is kept. */
class LevelledHandler extends DomHandler {
  private leftOut = 0;

  override onopentag(name: string, attributes: Record<string, string>) {
    if (this.tagStack.length > DEEPEST_LEVEL) this.leftOut += 1;
    else super.onopentag(name, attributes);
  }

  override onclosetag() {
    if (this.leftOut > 0) this.leftOut -= 1;
    else super.onclosetag();
  }
}

/** Each table and frame is a web view and each video a player, and hundreds of them freeze or crash the screen. */
const MAX_OF_A_KIND = 20;

/** Does not look inside tables: their content is part of their web view. */
const findOutsideTables = (name: string, nodes: RichTextNode[]): RichTextElement[] =>
  nodes.filter(isTag).flatMap(node => {
    if (node.name === name) return [node];
    return node.name === 'table' ? [] : findOutsideTables(name, node.children);
  });

/** Turns a table into one line of text per row. */
function flattenTable(table: RichTextElement) {
  for (const element of DomUtils.findAll(() => true, [table])) {
    if (element.name === 'table' || element.name === 'tr') element.name = 'div';
    if (element.name === 'td' || element.name === 'th')
      element.children = element.children.concat(parseDocument(' ').children);
  }
}

/** The URL of a frame or a video. */
export function getMediaUrl({ attribs, children }: RichTextElement) {
  const source = children.filter(isTag).find(({ name }) => name === 'source');
  return attribs.src ?? source?.attribs.src;
}

function turnIntoLink(media: RichTextElement) {
  const url = getMediaUrl(media) ?? '';
  const link = new DomHandler();
  link.onopentag('a', { href: url });
  link.ontext(media.attribs.title || url);
  media.name = 'p';
  media.attribs = {};
  media.children = /^https?:\/\//i.test(url) ? link.dom : [];
}

export function parseRichText(html: string): RichTextNode[] {
  const handler = new LevelledHandler();
  new Parser(handler, { recognizeSelfClosing: true }).end(html);
  const nodes = handler.dom;
  DomUtils.findAll(() => true, nodes).forEach(completeUrls);
  findOutsideTables('table', nodes).slice(MAX_OF_A_KIND).forEach(flattenTable);
  findOutsideTables('iframe', nodes).slice(MAX_OF_A_KIND).forEach(turnIntoLink);
  findOutsideTables('video', nodes).slice(MAX_OF_A_KIND).forEach(turnIntoLink);
  nodes.forEach(rewrite);
  return nodes;
}

/** The URLs of the text's images, without those in tables, which a web view loads. */
export const getImageUrls = (html: string): string[] =>
  /<img/i.test(html)
    ? findOutsideTables('img', parseRichText(html)).map(({ attribs }) => attribs.src ?? '')
    : [];

export const getClasses = ({ attribs }: RichTextElement): string[] => attribs.class?.split(/\s+/) ?? [];

const EMOTICON_IMAGE =
  /background:\s*url\((["']?)(?:https?:)?\/\/[^/)]+\/ajax\/libs\/emojione\/2\.0\.1\/assets\/svg\/([\w-]+)\.svg\1\)/;

/** An emoticon's code; null if its image is not from the known set. */
export const getEmoticonCode = ({ attribs }: RichTextElement): string | null =>
  EMOTICON_IMAGE.exec(attribs.style ?? '')?.[2] ?? null;

/** Elements with no readable content. */
const IGNORED_TAGS = new Set([
  'applet',
  'audio',
  'base',
  'canvas',
  'embed',
  'head',
  'input',
  'link',
  'math',
  'meta',
  'noscript',
  'object',
  'param',
  'script',
  'select',
  'source',
  'style',
  'svg',
  'template',
  'textarea',
  'title',
  'track',
]);

const BLOCK_TAGS = new Set([
  'address',
  'article',
  'aside',
  'blockquote',
  'body',
  'center',
  'dd',
  'details',
  'div',
  'dl',
  'dt',
  'fieldset',
  'figcaption',
  'figure',
  'footer',
  'form',
  'h1',
  'h2',
  'h3',
  'h4',
  'h5',
  'h6',
  'header',
  'hr',
  'html',
  'iframe',
  'img',
  'li',
  'main',
  'nav',
  'ol',
  'p',
  'section',
  'summary',
  'table',
  'ul',
  'video',
]);

export const isIgnored = ({ name }: RichTextElement) => IGNORED_TAGS.has(name);
export const isBlock = ({ name }: RichTextElement) => BLOCK_TAGS.has(name);
