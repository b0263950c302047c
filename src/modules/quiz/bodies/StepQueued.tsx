import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useGeneratedSelector } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { questionStyles } from '#/kit/questions/questionStyles';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { fetchStep, isQueuedGenerator, type StepBodyProps, stepSelector } from '#/modules/learning';

import { BodyLayout } from './BodyLayout';

/**
 * Whether the learner's answers are still to be sent, or were accepted but their results are not here yet. Those are
 * fetched as soon as the device is online.
 */
export function useIsPending({ trainingId, stepId }: StepBodyProps) {
  const dispatch = useAppDispatch();
  const isQueued = useGeneratedSelector(isQueuedGenerator, { stepId });
  const isResultMissing = useAppSelector(state => Boolean(stepSelector(state, stepId)?.hasNewResult));
  const mustFetch = useAppSelector(isConnectedSelector) && isResultMissing && !isQueued;
  useEffect(() => {
    if (mustFetch) dispatch(fetchStep(trainingId, stepId, true, false));
  }, [dispatch, mustFetch, trainingId, stepId]);
  return isQueued || isResultMissing;
}

const Paragraph = ({ text, isBold = false }: { text: string; isBold?: boolean }) => (
  <ThemedText align="center" weight={isBold ? 'bold' : 'regular'} style={questionStyles.paragraph}>
    {text}
  </ThemedText>
);

function StepQueued({ hasCorrection }: { hasCorrection: boolean }) {
  const orientation = useScreenOrientation();
  const isConnected = useAppSelector(isConnectedSelector);
  return (
    <BodyLayout>
      <GreetingsHeader image={illustrations.warning} title={i18n.t('offline_submit_title')} />
      <View style={[questionStyles.stack, styles.column, metrics.getReadableWidthStyle(orientation)]}>
        {isConnected ? (
          <Paragraph text={i18n.t('syncing')} />
        ) : (
          <>
            <Paragraph text={i18n.t('offline_submit_text')} />
            <Paragraph text={i18n.t('offline_submit_info_connect')} isBold />
            {hasCorrection && <Paragraph text={i18n.t('offline_submit_info_connect_2')} />}
          </>
        )}
      </View>
    </BodyLayout>
  );
}

export const QuizStepQueued = () => <StepQueued hasCorrection />;

export const SurveyStepQueued = () => <StepQueued hasCorrection={false} />;

const styles = StyleSheet.create({ column: { alignSelf: 'center' } });
