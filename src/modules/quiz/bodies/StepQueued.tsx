import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { hasQueuedEntriesSelector } from '#/core/store/offlineQueue';
import { illustrations } from '#/images/images';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { questionStyles } from '#/kit/questions/questionStyles';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { type StepBodyProps, stepSelector, validateQuestions } from '#/modules/learning';

import { BodyLayout } from './BodyLayout';

/** Whether the learner's answers are still to be sent, or were accepted but their results are not here yet. */
export const useIsPending = ({ stepId }: StepBodyProps) =>
  useAppSelector(state => {
    const { isQueued, hasNewResult } = stepSelector(state, stepId) ?? {};
    return isQueued || hasNewResult || hasQueuedEntriesSelector(state, stepId, validateQuestions.type);
  });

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
