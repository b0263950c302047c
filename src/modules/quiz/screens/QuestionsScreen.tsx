import { type ReactNode, useCallback, useMemo, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { colors } from '#/core/colors';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useGeneratedSelector } from '#/core/store/hooks';
import { BackButton } from '#/kit/buttons/BackButton';
import { TimerCountdown } from '#/kit/feedback/TimerCountdown';
import { Header } from '#/kit/headers/Header';
import { CARD_RADIUS } from '#/kit/questions/QuestionCard';
import { QuestionPager, type QuestionPagerHandle } from '#/kit/questions/QuestionPager';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import {
  questionsGenerator,
  type QuizQuestion,
  showQuestionsCorrectionGenerator,
  STATE_CORRECTED,
  STATE_CORRECTION,
  STATE_IN_PROGRESS,
  STEP_SURVEY,
  TYPE_QUESTION_OPENCHOICE,
} from '#/modules/learning';

import { QuestionSlide } from '../components/QuestionSlide';
import { QuestionStepIndicator } from '../components/QuestionStepIndicator';
import { QuizValidationSlide } from '../components/QuizValidationSlide';
import { SwipeHint } from '../components/SwipeHint';
import { TipDialog } from '../components/TipDialog';
import { useAttempt } from './useAttempt';
import { useAttemptEnd } from './useAttemptEnd';
import { useSwipeEvents } from './useSwipeEvents';

const CARD_GAP = metrics.GRIDx2 - 2;
/** With fewer questions, the numbered circles are not pressable. */
const MIN_QUESTIONS_TO_JUMP = 6;

function useCardLayout() {
  const { width } = useWindowDimensions();
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  const cardWidth = Math.round(width * (isLandscape ? 0.7 : 0.9));
  const slideWidth = cardWidth + CARD_GAP;
  return { cardWidth, slideWidth, inset: (width - slideWidth) / 2 };
}

const QuestionsHeader = ({ title, timer }: { title?: string; timer?: ReactNode }) => (
  <Header title={title?.toUpperCase()} headerLeft={<BackButton />} headerRight={timer} />
);

type QuestionsProps = ScreenProps<'Questions'> & { questions: readonly QuizQuestion[] };

function Questions({ questions, ...props }: QuestionsProps) {
  const { route } = props;
  const { trainingId, stepId, stepType, state, duration, title, questionId } = route.params;
  const isAnswering = state === STATE_IN_PROGRESS;
  const showCorrection = useGeneratedSelector(showQuestionsCorrectionGenerator, { route });
  const reviewState = showCorrection ? STATE_CORRECTION : STATE_CORRECTED;
  const { cardWidth, ...pagerLayout } = useCardLayout();
  const { isSwiping, swipeHandlers } = useSwipeEvents();

  const pager = useRef<QuestionPagerHandle>(null);
  const [index, setIndex] = useState(() =>
    Math.max(
      questions.findIndex(question => question.questionId === questionId),
      0,
    ),
  );
  const jumpTo = useCallback((target: number) => pager.current?.jumpTo(target), []);
  const slides = useMemo(
    () => [
      ...questions.map(question => String(question.questionanswerId)),
      ...(isAnswering ? ['validation'] : []),
    ],
    [questions, isAnswering],
  );

  const { send, ...countdown } = useAttempt(props, questions.length, pager);

  const renderSlide = (position: number) => {
    const question = questions[position];
    return (
      <View style={[commonStyles.card, styles.card]}>
        {question ? (
          <QuestionSlide
            question={question}
            index={position}
            width={cardWidth}
            type={stepType}
            trainingId={trainingId}
            stepState={isAnswering ? STATE_IN_PROGRESS : reviewState}
            isSwiping={question.questionType === TYPE_QUESTION_OPENCHOICE ? isSwiping : undefined}
          />
        ) : (
          <QuizValidationSlide stepId={stepId} onSubmitCallback={send} />
        )}
      </View>
    );
  };

  const isTimed = Boolean(duration) && isAnswering && stepType !== STEP_SURVEY;
  const timer = (
    <View style={commonStyles.headerRight}>
      <TimerCountdown {...countdown} />
    </View>
  );
  return (
    <>
      <QuestionsHeader title={title} timer={isTimed && timer} />
      <QuestionStepIndicator
        slides={slides}
        currentIndex={index}
        onPressStepIndicator={questions.length >= MIN_QUESTIONS_TO_JUMP ? jumpTo : undefined}
      />
      <QuestionPager
        {...pagerLayout}
        {...swipeHandlers}
        ref={pager}
        slideKeys={slides}
        index={index}
        isAnswering={isAnswering}
        onIndexChange={setIndex}
        renderSlide={renderSlide}
      />
      <TipDialog />
      <SwipeHint />
    </>
  );
}

export function QuestionsScreen(props: ScreenProps<'Questions'>) {
  const { route } = props;
  const { title, stepId, state, questionId } = route.params;
  const questions = useGeneratedSelector(questionsGenerator, { route });
  const isAttemptOver = useAttemptEnd(route, state === STATE_IN_PROGRESS);
  const bottomInset = useBottomInset();
  return (
    <View style={[styles.screen, { paddingBottom: bottomInset }]}>
      {questions?.length && !isAttemptOver ? (
        <Questions {...props} key={`${stepId}/${state}/${questionId}`} questions={questions} />
      ) : (
        <QuestionsHeader title={title} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.polarGrey },
  card: {
    flex: 1,
    marginHorizontal: CARD_GAP / 2,
    marginTop: 2,
    marginBottom: metrics.GRIDx4,
    borderRadius: CARD_RADIUS,
  },
});
