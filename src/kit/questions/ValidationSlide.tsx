import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { illustrations } from '#/images/images';
import { Button } from '#/kit/buttons/Button';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { IllustratedPage } from '#/kit/headers/IllustratedPage';
import { metrics } from '#/kit/theme/metrics';
import { alerts } from '#/platform/alerts';

interface ValidationSlideProps {
  nbAnswered: number;
  nbQuestions: number;
  isLoading?: boolean;
  onPress: () => void;
}

/** The last slide of a pager, with the send button. */
export function ValidationSlide({
  nbAnswered,
  nbQuestions,
  isLoading = false,
  onPress,
}: ValidationSlideProps) {
  return (
    <IllustratedPage
      image={illustrations.flag}
      footer={<Button text={i18n.t('send')} isLoading={isLoading} onPress={onPress} style={styles.button} />}
    >
      <GreetingsHeader
        title={i18n.t('validate_answers')}
        subtitle={i18n.t('answered_questions', { currentAnswerNb: nbAnswered, nbSteps: nbQuestions })}
        subtitleContainerStyle={styles.subtitle}
      />
    </IllustratedPage>
  );
}

/**
 * Tells the learner that a required question has no answer. `showQuestion` runs when they confirm. Returns a
 * function that closes the alert where that is possible.
 */
export const showMandatoryAlert = (showQuestion: () => void) => {
  const alert = {
    title: i18n.t('mandatory_alert_title'),
    message: i18n.t('mandatory_alert_body'),
    buttons: [{ text: i18n.t('ok'), onPress: showQuestion }],
  };
  alerts.show(alert);
  return () => alerts.close(alert);
};

const styles = StyleSheet.create({
  subtitle: { marginBottom: metrics.GRIDx8 },
  button: { alignSelf: 'center', minWidth: 4 * metrics.GRIDx10 },
});
