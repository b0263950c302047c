import { userFirstnameSelector } from '#/core/profile/profileSelectors';
import { useAppSelector, useGeneratedSelector } from '#/core/store/hooks';
import {
  examStepGenerator,
  quizStepGenerator,
  STEP_EXAM,
  STEP_QUIZ,
  STEP_RANDOM_QUIZ,
  type StepBodyProps,
} from '#/modules/learning';

import { QuizStepIntro } from './QuizStepIntro';
import { QuizStepResults, type QuizType } from './QuizStepResults';
import { QuizStepQueued, useIsPending } from './StepQueued';
import { useQuestionsLauncher } from './useQuestionsLauncher';

function QuizStepBody(props: StepBodyProps & { type: QuizType }) {
  const { stepId, type } = props;
  const summary = useGeneratedSelector(type === STEP_EXAM ? examStepGenerator : quizStepGenerator, {
    stepId,
  });
  const isPending = useIsPending(props);
  const firstname = useAppSelector(userFirstnameSelector) ?? '';
  const { startAnew, startOrContinue, review } = useQuestionsLauncher(props, summary?.duration);

  if (!summary) return null;
  if (isPending) return <QuizStepQueued />;
  if (!summary.corrected) {
    return (
      <QuizStepIntro summary={summary} type={type} firstname={firstname} onStartCallback={startOrContinue} />
    );
  }
  return (
    <QuizStepResults
      summary={summary}
      type={type}
      firstname={firstname}
      onRetryCallback={startAnew}
      onSeeCorrectionCallback={review}
    />
  );
}

export const QuizStepBodyContainer = (props: StepBodyProps) => <QuizStepBody {...props} type={STEP_QUIZ} />;

export const RandomQuizStepBodyContainer = (props: StepBodyProps) => (
  <QuizStepBody {...props} type={STEP_RANDOM_QUIZ} />
);

export const ExamStepBodyContainer = (props: StepBodyProps) => <QuizStepBody {...props} type={STEP_EXAM} />;
