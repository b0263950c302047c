import { type PropsWithChildren, use } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { HasFloatingButton } from '#/kit/buttons/FloatingButtonRoom';
import { HTMLView } from '#/kit/html/HTMLView';
import { ScrollView } from '#/kit/lists/ScrollView';
import { fontsScales } from '#/kit/theme/fontsScales';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

const MAX_TEXT_WIDTH = 720;

export const READING_STYLE = { lineHeight: Math.round(1.5 * fontsScales.default.fontSize) };

/** A scrolling column of readable width, whose end can be scrolled clear of the comments button. */
export function ReadingPage({ children }: PropsWithChildren) {
  const hasButton = use(HasFloatingButton);
  return (
    <ScrollView tabIndex={0}>
      <View style={[styles.column, hasButton && styles.aboveButton]}>{children}</View>
    </ScrollView>
  );
}

/** Rich text for a `ReadingPage`. */
export function ReadingText({ html }: { html: string }) {
  // The media width follows the window.
  useWindowDimensions();
  const mediaMaxWidth = Math.min(metrics.getMediaMaxWidth(useScreenOrientation()), MAX_TEXT_WIDTH);
  return <HTMLView html={html} mediaMaxWidth={mediaMaxWidth} baseFontStyle={READING_STYLE} />;
}

const styles = StyleSheet.create({
  column: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: MAX_TEXT_WIDTH + 2 * metrics.PAGE_PADDING,
    padding: metrics.PAGE_PADDING,
  },
  aboveButton: { paddingBottom: metrics.PAGE_PADDING + metrics.FAB_SIZE },
});
