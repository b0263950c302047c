import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { ListFrame } from '#/kit/lists/ListFrame';
import { SurveySummary } from '#/kit/questions/SurveySummary';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useSideInset } from '#/kit/theme/useSideInset';

import { clearAnswers, fetchEvaluation } from '../actions';
import { FLAGS, STATE_IN_PROGRESS, STATE_USER } from '../constants';
import { evaluationSummaryGenerator } from '../selectors';

export function EvaluationSummaryScreen({ route }: ScreenProps<'EvaluationSummary'>) {
  const { evaluationId } = route.params;
  const dispatch = useAppDispatch();
  const evaluation = useGeneratedSelector(evaluationSummaryGenerator, { evaluationId });
  const isLoading = useFlag(FLAGS.loading);
  const isError = useFlag(FLAGS.error);
  const paddingHorizontal = metrics.GRIDx3 + useSideInset();
  const paddingBottom = metrics.GRIDx3 + getBottomSpace();

  useLayoutEffect(() => {
    dispatch(fetchEvaluation(evaluationId));
  }, [dispatch, evaluationId]);

  const openQuestions = ({ title, isCorrected, isUnconfirmed }: NonNullable<typeof evaluation>) => {
    if (!isCorrected && !isUnconfirmed) dispatch(clearAnswers(evaluationId));
    const state = isCorrected ? STATE_USER : STATE_IN_PROGRESS;
    NavigationService.navigate('EvaluationQuestions', { evaluationId, state, title });
  };

  return (
    <View style={styles.screen}>
      <ListFrame
        isLoading={isLoading}
        isError={isError}
        onRetry={() => dispatch(fetchEvaluation(evaluationId))}
      >
        {evaluation && (
          <SurveySummary
            title={evaluation.title}
            subtitle={evaluation.subtitle}
            questionsNb={evaluation.questionsNb}
            buttonText={i18n.t(evaluation.isCorrected ? 'survey_your_answers' : 'lets_go')}
            onPress={() => openQuestions(evaluation)}
            style={{ paddingHorizontal, paddingBottom }}
          />
        )}
      </ListFrame>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.white } });
