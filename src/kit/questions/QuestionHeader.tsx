/*
 * Puts the HTML of a question above its instructions and, if an answer is required, a red note
 * below them. The width limit for media comes from the surrounding card.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { HTMLView } from '#/kit/html/HTMLView';
import { ThemedText } from '#/kit/text/ThemedText';
import { fontsScales } from '#/kit/theme/fontsScales';
import { metrics } from '#/kit/theme/metrics';

import { useQuestionCard } from './QuestionCard';
import { questionStyles } from './questionStyles';

interface QuestionHeaderProps {
  /** HTML. */
  question: string;
  instructions: string;
  isMandatory?: boolean;
}

/**
 * Memoised, so a slide that renders again with equal props doesn't render the HTML again. A new
 * card width still arrives, because it comes through the context.
 */
export const QuestionHeader = memo(function QuestionHeader({
  question,
  instructions,
  isMandatory = false,
}: QuestionHeaderProps) {
  // Undefined outside a `QuestionCard`, as the default context is empty.
  const { contentWidth } = useQuestionCard();
  return (
    <View style={styles.header}>
      <HTMLView
        html={question}
        isStepScreen
        useBaseFontTextBold
        baseFontStyle={styles.question}
        mediaMaxWidth={contentWidth}
      />
      <ThemedText color={colors.ravenGrey} style={questionStyles.paragraph}>
        {instructions}
      </ThemedText>
      {isMandatory && (
        <ThemedText size="s" weight="bold" color={colors.red}>
          {i18n.t('mandatory_question')}
        </ThemedText>
      )}
    </View>
  );
});

const { fontSize } = fontsScales.l;

/**
 * The line height is rounded to a whole number: a font size of 18 would give 24.3, so 24.
 */
const styles = StyleSheet.create({
  header: { gap: metrics.GRIDx1 },
  question: { fontSize, lineHeight: Math.round(1.35 * fontSize) },
});
