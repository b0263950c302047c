import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { illustrations } from '#/images/images';
import { Button } from '#/kit/buttons/Button';
import { ResultsCard, type ResultsFigure } from '#/kit/cards/ResultsCard';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { IllustratedPage } from '#/kit/headers/IllustratedPage';
import { type QuizStepSummary, STEP_EXAM, STEP_RANDOM_QUIZ } from '#/modules/learning';

import { BodyButtons, useBodyPadding } from './BodyLayout';

interface QuizStepIntroProps {
  summary: QuizStepSummary;
  type: string;
  firstname: string;
  onStartCallback: () => void;
}

const getFigures = ({
  questionsNb,
  duration,
  minimumscore = 0,
  maxTries,
}: QuizStepSummary): ResultsFigure[] => [
  { iconName: 'done', title: i18n.t('questions'), text: questionsNb },
  {
    iconName: 'time',
    title: i18n.t('quizz_time'),
    text: duration === undefined ? i18n.t('no_limit') : DateUtils.clockFormatTime(duration),
  },
  { iconName: 'redo-alt-light', title: i18n.t('minimum_score'), text: `${minimumscore}%` },
  { iconName: 'bullseye', title: i18n.t('maximum_attempts'), text: maxTries ?? i18n.t('no_limit') },
];

export function QuizStepIntro({ summary, type, firstname, onStartCallback }: QuizStepIntroProps) {
  const padding = useBodyPadding();
  if (type === STEP_RANDOM_QUIZ && !summary.questionsNb) {
    const text = `${i18n.t('quiz_not_available.title')}\n\n${i18n.t('quiz_not_available.text')}`;
    return <EmptyContent iconName="frown-o" text={text} numberOfLines={0} />;
  }
  return (
    <IllustratedPage
      image={illustrations.school}
      style={padding}
      footer={
        <BodyButtons>
          <Button text={i18n.t('lets_go')} onPress={onStartCallback} />
        </BodyButtons>
      }
    >
      <GreetingsHeader
        title={i18n.t('lets_go_user', { username: firstname })}
        subtitle={i18n.t(type === STEP_EXAM ? 'exam_type_information' : 'quiz_type_information')}
      />
      <ResultsCard data={getFigures(summary)} />
    </IllustratedPage>
  );
}
