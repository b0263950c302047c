import { type ImageSourcePropType, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Button } from '#/kit/buttons/Button';
import { FadeIn } from '#/kit/feedback/FadeIn';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { ScrollView } from '#/kit/lists/ScrollView';
import { HeadingText } from '#/kit/text/HeadingText';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

interface SprintStepPresentationProps {
  stepName: string;
  stepIllustration?: ImageSourcePropType;
  trainingName: string;
  moduleName: string;
  nbSteps: number;
  currentStep: number;
  onPress: () => void;
}

const Origin = ({ heading, name, align }: { heading: string; name: string; align: 'left' | 'center' }) => (
  <View style={styles.origin}>
    <HeadingText type="title2" align={align}>
      {heading.toUpperCase()}
    </HeadingText>
    <ThemedText size="m" align={align} useDefaultLineHeight>
      {name}
    </ThemedText>
  </View>
);

/** Introduces a step, since a sprint jumps between trainings. */
export function SprintStepPresentation({
  nbSteps,
  currentStep,
  onPress,
  ...step
}: SprintStepPresentationProps) {
  const orientation = useScreenOrientation();
  const isLandscape = metrics.isLandscape(orientation);
  const align = isLandscape || device.isTablet ? 'center' : 'left';
  const position = (
    <ThemedText color={colors.ravenGrey} align="center">
      {i18n.t('step_infos', { currentStep, nbSteps })}
    </ThemedText>
  );

  return (
    <FadeIn duration={600} fromBelow style={styles.fill}>
      <ScrollView contentContainerStyle={styles.page}>
        <View style={[styles.content, isLandscape && styles.columns]}>
          <View style={isLandscape && styles.fill}>
            <GreetingsHeader image={step.stepIllustration} title={step.stepName} />
            {isLandscape && position}
          </View>
          <View
            style={isLandscape ? styles.fill : [styles.details, metrics.getReadableWidthStyle(orientation)]}
          >
            <Origin heading={i18n.t('training')} name={step.trainingName} align={align} />
            <Origin heading={i18n.t('module')} name={step.moduleName} align={align} />
            <Button text={i18n.t('im_on_it')} onPress={onPress} style={styles.button} />
          </View>
        </View>
        {!isLandscape && position}
      </ScrollView>
    </FadeIn>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { flexGrow: 1, gap: metrics.GRIDx4, padding: metrics.GRIDx3 },
  content: { flexGrow: 1, justifyContent: 'center', gap: metrics.GRIDx3 },
  columns: { flexDirection: 'row', alignItems: 'center' },
  details: { alignSelf: 'center' },
  origin: { gap: metrics.GRIDx1, marginBottom: metrics.GRIDx4 },
  button: {
    alignSelf: 'center',
    marginTop: metrics.GRIDx2,
  },
});
