import { i18n } from '#/core/i18n/i18n';
import { userFirstnameSelector } from '#/core/profile/profileSelectors';
import { useAppSelector, useGeneratedSelector } from '#/core/store/hooks';
import { SurveySummary } from '#/kit/questions/SurveySummary';
import { type StepBodyProps, surveyStepGenerator, type SurveyStepSummary } from '#/modules/learning';

import { useBodyPadding } from './BodyLayout';
import { SurveyStepQueued, useIsPending } from './StepQueued';
import { useQuestionsLauncher } from './useQuestionsLauncher';

type SurveyViewProps = SurveyStepSummary & { firstname: string; onStartCallback: () => void };

const SurveyStepStart = ({ questionsNb, firstname, onStartCallback }: SurveyViewProps) => (
  <SurveySummary
    title={i18n.t('lets_go_user', { username: firstname })}
    subtitle={i18n.t('survey_start')}
    questionsNb={questionsNb}
    buttonText={i18n.t('lets_go')}
    onPress={onStartCallback}
    style={useBodyPadding()}
  />
);

const SurveyStepResults = ({ questionsNb, answersNb, firstname, onStartCallback }: SurveyViewProps) => (
  <SurveySummary
    title={i18n.t('survey_results_greetings', { username: firstname })}
    subtitle={i18n.t('survey_results_start')}
    questionsNb={questionsNb}
    buttonText={
      answersNb > questionsNb
        ? i18n.t('survey_your_results', { answers: answersNb })
        : i18n.t('survey_your_answers')
    }
    onPress={onStartCallback}
    style={useBodyPadding()}
  />
);

export function SurveyStepBodyContainer(props: StepBodyProps) {
  const { stepId } = props;
  const summary = useGeneratedSelector(surveyStepGenerator, { stepId });
  const isPending = useIsPending(props);
  const firstname = useAppSelector(userFirstnameSelector) ?? '';
  const { startOrContinue, review } = useQuestionsLauncher(props);

  if (!summary) return null;
  if (isPending) return <SurveyStepQueued />;
  return summary.corrected ? (
    <SurveyStepResults {...summary} firstname={firstname} onStartCallback={() => review()} />
  ) : (
    <SurveyStepStart {...summary} firstname={firstname} onStartCallback={startOrContinue} />
  );
}
