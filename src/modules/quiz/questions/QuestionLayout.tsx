import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { HTMLView } from '#/kit/html/HTMLView';
import { useQuestionCard } from '#/kit/questions/QuestionCard';
import { QuestionHeader } from '#/kit/questions/QuestionHeader';
import { questionStyles } from '#/kit/questions/questionStyles';
import { metrics } from '#/kit/theme/metrics';
import {
  type QuestionState,
  type QuizQuestion,
  STATE_CORRECTION,
  STATE_IN_PROGRESS,
} from '#/modules/learning';
import type { TextKey } from '#/translations/table';

const INDENT = metrics.GRIDx3;

export function QuestionExplanation({ explanation }: { explanation?: string | null }) {
  const { contentWidth } = useQuestionCard();
  if (!explanation) return null;
  return (
    <View style={styles.explanation}>
      <HTMLView
        html={explanation}
        baseFontStyle={questionStyles.paragraph}
        mediaMaxWidth={contentWidth && contentWidth - INDENT}
      />
    </View>
  );
}

interface QuestionLayoutProps extends PropsWithChildren {
  content: QuizQuestion;
  stepState: QuestionState;
  instructions: TextKey;
  /** By default the explanation shows with the correction. */
  isExplained?: boolean;
}

/** The question, its explanation, then the answer. */
export function QuestionLayout({
  content,
  stepState,
  instructions,
  isExplained = stepState === STATE_CORRECTION,
  children,
}: QuestionLayoutProps) {
  return (
    <View style={questionStyles.stack}>
      <QuestionHeader
        question={content.question ?? ''}
        instructions={i18n.t(instructions)}
        isMandatory={Boolean(content.questionanswerMandatory) && stepState === STATE_IN_PROGRESS}
      />
      {isExplained && <QuestionExplanation explanation={content.explication} />}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  explanation: { paddingStart: INDENT - 3, borderStartWidth: 3, borderStartColor: colors.blue },
});
