import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { illustrations } from '#/images/images';
import { Button } from '#/kit/buttons/Button';
import { ResultsCard, type ResultsFigure } from '#/kit/cards/ResultsCard';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { IllustratedPage } from '#/kit/headers/IllustratedPage';
import type { QuizStepSummary } from '#/modules/learning';

import { BodyButtons, useBodyPadding } from './BodyLayout';

export type QuizType = 'quiz' | 'randomquiz' | 'exam';

interface QuizStepResultsProps {
  summary: QuizStepSummary;
  type: QuizType;
  firstname: string;
  onRetryCallback: () => void;
  /** 0 stands for the first question. */
  onSeeCorrectionCallback: (questionId: number) => void;
}

function getGreeting({ pendingCorrection, success }: QuizStepSummary, type: QuizType, username: string) {
  if (pendingCorrection) {
    return {
      image: illustrations['step-exam'],
      title: i18n.t('sprint_greetings', { username }),
      subtitle: i18n.t('exam_pending_correction'),
    };
  }
  return {
    image: illustrations[success ? 'thumbsup-green' : 'thumbsdown'],
    title: i18n.t(success ? 'congratulations_user' : 'oh_no_user', { username }),
    subtitle: i18n.t(`${type}_${success ? 'success' : 'failed'}`),
  };
}

function getFigures({
  correctAnswersNb,
  questionsNb,
  timeSpent = '',
  lastScore,
  tries,
  maxTries,
}: QuizStepSummary) {
  const figures: (ResultsFigure | false)[] = [
    correctAnswersNb === undefined && { iconName: 'done', title: i18n.t('questions'), text: questionsNb },
    { iconName: 'time', title: i18n.t('time_spent'), text: timeSpent },
    lastScore !== undefined && { iconName: 'bullseye', title: i18n.t('last_score'), text: `${lastScore}%` },
    {
      iconName: 'redo-alt-light',
      title: i18n.t('attempts_number'),
      text: maxTries === undefined ? i18n.t('no_limit') : `${tries}/${maxTries}`,
    },
  ];
  return figures.filter(figure => figure !== false);
}

export function QuizStepResults({
  summary,
  type,
  firstname,
  onRetryCallback,
  onSeeCorrectionCallback,
}: QuizStepResultsProps) {
  const { image, ...greeting } = getGreeting(summary, type, firstname);
  return (
    <IllustratedPage
      image={image}
      style={useBodyPadding()}
      footer={
        <BodyButtons>
          {summary.canRetry && (
            <Button type="wire" text={i18n.t('retry')} onPress={onRetryCallback} style={styles.paired} />
          )}
          <Button
            text={i18n.t(summary.canShowCorrection ? 'correction' : 'my_answers')}
            onPress={() => onSeeCorrectionCallback(0)}
            style={summary.canRetry && styles.paired}
          />
        </BodyButtons>
      }
    >
      <GreetingsHeader {...greeting} />
      <ResultsCard
        data={getFigures(summary)}
        questions={summary.questions}
        correctAnswersNb={summary.correctAnswersNb}
        questionsNb={summary.questionsNb}
        onSeeCorrectionCallback={onSeeCorrectionCallback}
      />
    </IllustratedPage>
  );
}

// Two buttons fill the card's width, whether they share a row or wrap.
const styles = StyleSheet.create({ paired: { flexGrow: 1 } });
