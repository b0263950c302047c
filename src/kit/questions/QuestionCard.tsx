import { createContext, type ReactNode, type RefObject, use, useRef } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import { KeyboardAwareContainer } from '#/kit/forms/KeyboardAwareContainer';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

interface CardContext {
  contentWidth?: number;
  /** For a text area that has to stay clear of the keyboard. */
  inputRef?: RefObject<TextInput | null>;
}

const Context = createContext<CardContext>({});

/** What a question needs to know about the card around it. */
export const useQuestionCard = () => use(Context);

interface QuestionCardProps {
  width: number;
  children: ReactNode;
}

export const CARD_RADIUS = 16;

const MAX_CONTENT_WIDTH = 100 * metrics.GRIDx1;
/** Wider than the strip of a neighbouring card that shows in portrait, so no half letters peek out. */
const SIDE_PADDING = device.isTablet ? metrics.GRIDx5 : metrics.CARD_PADDING;
/** In the browser, the keyboard must also reach and scroll a card without controls, such as a correction. */
const TAB_INDEX = device.system === 'web' ? 0 : undefined;

/**
 * Taller than the card, so that it can always scroll a little. Otherwise, a vertical drag on Android would reach the
 * pager, which turns to another question as soon as the finger strays sideways.
 */
const MIN_HEIGHT = device.system === 'android' ? '101%' : undefined;

/** The scrolling content of a slide, in a column of readable width. */
export function QuestionCard({ width, children }: QuestionCardProps) {
  const inputRef = useRef<TextInput>(null);
  const contentWidth = Math.min(width - 2 * SIDE_PADDING, MAX_CONTENT_WIDTH);
  return (
    <KeyboardAwareContainer
      getTextInputRefs={() => [inputRef.current]}
      scrollViewProps={{ keyboardShouldPersistTaps: 'handled', tabIndex: TAB_INDEX, style: styles.scroller }}
      style={styles.content}
    >
      <View style={[styles.column, { width: contentWidth }]}>
        <Context value={{ contentWidth, inputRef }}>{children}</Context>
      </View>
    </KeyboardAwareContainer>
  );
}

const styles = StyleSheet.create({
  // The pager would clip a focus ring outside the card.
  scroller: { outlineOffset: -2, borderRadius: CARD_RADIUS },
  content: { flexGrow: 1, minHeight: MIN_HEIGHT, alignItems: 'center', paddingVertical: metrics.GRIDx4 },
  column: { flexGrow: 1, gap: metrics.GRIDx2 },
});
