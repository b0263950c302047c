import { escapeHtml, escapeTypedText, formatForRichTextEditor, normalizeString } from './plainText';
import { renderQuestionBit } from './questionBit';
import { textRuns } from './textRuns';

export const TextUtils = {
  ...textRuns,
  escapeHtml,
  escapeTypedText,
  formatForRichTextEditor,
  normalizeString,
  renderQuestionBit,
};
