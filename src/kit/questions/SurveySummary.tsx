/*
 * Shows an illustrated page with a title, a subtitle, the number of questions and one button in
 * the footer. It holds no state and decides nothing: the caller supplies the texts, and what the
 * button does, to suit the occasion.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { illustrations } from '#/images/images';
import { Button } from '#/kit/buttons/Button';
import { ResultsCard } from '#/kit/cards/ResultsCard';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { IllustratedPage } from '#/kit/headers/IllustratedPage';

interface SurveySummaryProps {
  title: string;
  subtitle: string;
  /**
   * Appears in the results card beside the translated word for questions.
   */
  questionsNb: number;
  buttonText: string;
  onPress: () => void;
  /**
   * Applies to the whole page; the button has its own style.
   */
  style?: StyleProp<ViewStyle>;
}

/** Presents a survey or an evaluation, before or after it was answered. */
export const SurveySummary = ({
  title,
  subtitle,
  questionsNb,
  buttonText,
  onPress,
  style,
}: SurveySummaryProps) => (
  <IllustratedPage
    image={illustrations['step-survey']}
    footer={<Button text={buttonText} onPress={onPress} style={styles.button} />}
    style={style}
  >
    <GreetingsHeader title={title} subtitle={subtitle} />
    <ResultsCard data={[{ iconName: 'done', title: i18n.t('questions'), text: questionsNb }]} />
  </IllustratedPage>
);

const styles = StyleSheet.create({ button: { alignSelf: 'center' } });
