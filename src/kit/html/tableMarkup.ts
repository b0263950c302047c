import { escapeHtml } from '#/kit/text/plainText';

import { isRefusedLink, isScriptAddress } from './links';
import { isTag, isText, type RichTextNode } from './richTextTree';

/** Learners' content is shown on other people's devices, so none of it may execute. */
const DROPPED_TAGS = new Set(['script', 'iframe', 'object', 'embed', 'form', 'meta', 'base']);

const VOID_TAGS = new Set(['area', 'br', 'col', 'hr', 'img', 'input', 'link', 'source', 'track', 'wbr']);

const NAME = /^[a-z][\w:-]*$/i;

function isSafeAttribute([name, value]: [string, string]) {
  if (!NAME.test(name) || /^on/i.test(name) || isScriptAddress(value)) return false;
  return !/(?:^|:)href$/i.test(name) || !isRefusedLink(value);
}

/** Sanitised HTML for a table and its nested tables. */
export function getSafeMarkup(node: RichTextNode): string {
  if (isText(node)) return escapeHtml(node.data);
  if (!isTag(node) || DROPPED_TAGS.has(node.name) || !NAME.test(node.name)) return '';
  const attributes = Object.entries(node.attribs)
    .filter(isSafeAttribute)
    .map(([name, value]) => ` ${name}="${escapeHtml(value)}"`);
  const start = `<${node.name}${attributes.join('')}>`;
  return VOID_TAGS.has(node.name)
    ? start
    : `${start}${node.children.map(getSafeMarkup).join('')}</${node.name}>`;
}
