import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { useFlag } from '#/core/store/hooks';
import { BackButton } from '#/kit/buttons/BackButton';
import { FloatingButton } from '#/kit/buttons/FloatingButton';
import { THUMBNAIL_SIDE, ThumbnailTitle } from '#/kit/cards/ThumbnailTitle';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { useSideInset } from '#/kit/theme/useSideInset';
import type { TrainingHeaderData } from '#/modules/learning';
import { device } from '#/platform/device';

import { FLAGS } from '../constants';

interface TrainingHeaderProps {
  /** Without it, as while loading, only the back button shows. */
  trainingData?: TrainingHeaderData;
  isConnected?: boolean;
  goToNextStep?: () => void;
}

/** The header of a training or a path. The button to the next element needs a connection. */
export function TrainingHeader({ trainingData, isConnected, goToNextStep }: TrainingHeaderProps) {
  const marginHorizontal = useSideInset();
  const isNextElementLoading = useFlag(FLAGS.nextElementLoading);
  if (!trainingData) {
    return (
      <View style={[styles.row, { marginHorizontal }]}>
        <BackButton />
      </View>
    );
  }
  const { title, subtitle, image, isFinished } = trainingData;
  return (
    <View style={[styles.row, { marginHorizontal }]}>
      <BackButton />
      <ThumbnailTitle
        title={title}
        subtitle={subtitle}
        imageSource={image}
        titleNumberOfLines={0}
        isHeading
        containerStyle={styles.title}
      />
      {goToNextStep && isConnected && !isFinished && (
        <FloatingButton
          accessibilityLabel={i18n.t('keep_learning')}
          isLoading={isNextElementLoading}
          onPress={goToNextStep}
          size={device.isTablet ? 67.5 : 45}
          iconName="arrow_right"
          iconSize={device.isTablet ? 57 : 38}
          iconStyle={isRTLMode() && commonStyles.mirrored}
          containerStyle={styles.next}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx3,
    minHeight: THUMBNAIL_SIDE + 2 * metrics.GRIDx3,
    paddingVertical: metrics.GRIDx3,
    paddingEnd: metrics.GRIDx3,
  },
  title: { flex: 1 },
  next: { margin: 0 },
});
