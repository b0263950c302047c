/*
 * Shows a table of a rich text as a small HTML page in a web view. The table's markup passes
 * through getSafeMarkup and is then set into a page that carries the editor's stylesheet and the
 * text's colours. The page inherits nothing from the app's styles, so direction, colours and font
 * are written into it. The web view takes its width from the context, and its label for screen
 * readers from the table's own text.
 */
import { DomUtils } from 'htmlparser2';
import { useMemo } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { AutoHeightWebView } from '#/kit/web/AutoHeightWebView';
import { HEIGHT_SCRIPT_HASH } from '#/kit/web/heightScript';

import { EDITOR_STYLESHEET } from './editorStylesheet';
import type { RichTextContext } from './richTextFlow';
import { BLOCK_MARGIN } from './richTextStyles';
import type { RichTextElement } from './richTextTree';
import { getSafeMarkup } from './tableMarkup';

interface RichTableProps {
  table: RichTextElement;
  context: RichTextContext;
}

const MAX_NAME_LENGTH = 80;

/**
 * React Native colours can also be opaque platform values, which can't be written into a
 * stylesheet.
 */
const toCssColor = (color: TextStyle['color']) => (typeof color === 'string' ? color : colors.text);

/** The caption, else the first cell. */
function getName({ children }: RichTextElement) {
  // The search goes through the descendants in document order and stops at the first match.
  const first = DomUtils.findOne(({ name }) => ['caption', 'th', 'td'].includes(name), children);
  // Trimming comes before the cut, so leading blanks don't use up the 80 characters. A table
  // without cells, or with a blank first one, gets the general label.
  return (first && DomUtils.innerText(first).trim().slice(0, MAX_NAME_LENGTH)) || i18n.t('informations');
}

/**
 * The content policy lets an inline script run only if its hash matches the one given here, so a
 * change to the height script needs a matching hash.
 */
const getPage = (markup: string, textColor: string, linkColor: string) => `<!DOCTYPE html>
<html${isRTLMode() ? ' dir="rtl"' : ''}>
<head>
<title>Table</title>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1.0">
<meta http-equiv="Content-Security-Policy" content="script-src '${HEIGHT_SCRIPT_HASH}'">
<style>
body, html { margin: 0; padding: 0; font-size: 14px; font-family: Arial; color: ${textColor};
  word-wrap: break-word; -webkit-text-size-adjust: 100%; text-size-adjust: 100%; }
a { text-decoration: none; color: ${linkColor}; }
/* A table that is too wide moves under the finger. */
.fr-view { overflow-x: auto; }
/* Each text reads in its own direction, but starts where those around it do. */
td, th, p, li { unicode-bidi: plaintext; }
td:not([align]) { text-align: -webkit-match-parent; text-align: match-parent; }
${EDITOR_STYLESHEET}
</style>
</head>
<body><div class="fr-view">${markup}</div></body>
</html>`;

/** Uses a web view, the only way to get real table layout. */
export function RichTable({ table, context }: RichTableProps) {
  const textColor = toCssColor(context.baseStyle.color);
  const linkColor = toCssColor(context.tagsStyles.a?.color);
  // The source keeps its identity until the table or a colour changes. Otherwise each render would
  // build the page again and hand the web view a new source.
  const source = useMemo(
    () => ({ html: getPage(getSafeMarkup(table), textColor, linkColor) }),
    [table, textColor, linkColor],
  );
  return (
    <View style={styles.container}>
      <AutoHeightWebView
        accessibilityLabel={getName(table)}
        source={source}
        width={context.staticContentMaxWidth}
        style={styles.page}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  container: { alignSelf: 'center', overflow: 'hidden', backgroundColor: 'transparent' },
  page: { ...BLOCK_MARGIN, backgroundColor: 'transparent' },
});
