import { type ComponentType, createElement, memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { StatusBadge } from '#/kit/feedback/StatusBadge';
import { QuestionCard } from '#/kit/questions/QuestionCard';
import { UnsupportedQuestion } from '#/kit/questions/UnsupportedQuestion';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import {
  type QuestionType,
  type QuizQuestion,
  STATE_CORRECTION,
  type SupportedQuestion,
} from '#/modules/learning';

import { DragAndDropQuestionContainer } from '../questions/DragAndDropQuestion';
import { DragWordsQuestionContainer } from '../questions/DragWordsQuestion';
import { FillBlanksQuestionContainer } from '../questions/FillBlanksQuestion';
import { ImageHotSpotQuestionContainer } from '../questions/ImageHotSpotQuestion';
import { MultipleChoicesQuestionContainer } from '../questions/MultipleChoicesQuestion';
import { OpenQuestionContainer } from '../questions/OpenQuestion';
import { PollQuestionContainer } from '../questions/PollQuestion';
import { RatingQuestionContainer } from '../questions/RatingQuestion';
import type { QuestionViewProps } from '../questions/types';
import { YesNoQuestionContainer } from '../questions/YesNoQuestion';

const questionViewsByType: { [Type in QuestionType]: ComponentType<QuestionViewProps<Type>> } = {
  dragndrop: DragAndDropQuestionContainer,
  yesno: YesNoQuestionContainer,
  openchoice: OpenQuestionContainer,
  multiplechoice: MultipleChoicesQuestionContainer,
  survey: PollQuestionContainer,
  evaluation: RatingQuestionContainer,
  fillintheblanks: FillBlanksQuestionContainer,
  dragthewords: DragWordsQuestionContainer,
  imagehotspot: ImageHotSpotQuestionContainer,
};

const hasView = (question: QuizQuestion): question is SupportedQuestion =>
  Object.hasOwn(questionViewsByType, question.questionType ?? '');

const renderView = <Type extends QuestionType>(questionType: Type, props: QuestionViewProps<Type>) =>
  createElement<QuestionViewProps<Type>>(questionViewsByType[questionType], props);

interface QuestionSlideProps extends Omit<QuestionViewProps<QuestionType>, 'content'> {
  question: QuizQuestion;
  index: number;
  width: number;
}

export const QuestionSlide = memo(function QuestionSlide({
  question,
  index,
  width,
  ...viewProps
}: QuestionSlideProps) {
  if (!hasView(question)) return <UnsupportedQuestion width={width} />;
  const { isAnswerRight } = question;
  const label = i18n.t('question', { question: index + 1 });
  return (
    <View role="group" aria-label={label} style={styles.slide}>
      <QuestionCard width={width}>
        <View style={styles.label}>
          {viewProps.stepState === STATE_CORRECTION && typeof isAnswerRight === 'boolean' && (
            <View accessible role="img" aria-label={i18n.t(isAnswerRight ? 'right' : 'wrong')}>
              <StatusBadge status={isAnswerRight ? 'success' : 'incorrect'} size={20} />
            </View>
          )}
          <ThemedText role="heading" size="s" weight="bold" color={colors.ravenGrey}>
            {label.toUpperCase()}
          </ThemedText>
        </View>
        {renderView(question.questionType, { ...viewProps, content: question })}
      </QuestionCard>
    </View>
  );
});

const styles = StyleSheet.create({
  slide: { flex: 1 },
  label: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2 },
});
