import { memo } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { appCustomization } from '#/core/config/appCustomization';
import { illustrations } from '#/images/images';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { StatItem } from './StatItem';

interface TrainingStatsRowProps {
  nbRegisteredText: string;
  durationText: string;
  nbCommentsText: string;
  hasCertificate?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

export const TrainingStatsRow = memo(function TrainingStatsRow({
  nbRegisteredText,
  durationText,
  nbCommentsText,
  hasCertificate = false,
  containerStyle,
}: TrainingStatsRowProps) {
  const { displayRegisteredUsersNumber, displayComments } = appCustomization.modules.training;
  return (
    <View style={[styles.row, containerStyle]}>
      {displayRegisteredUsersNumber && (
        <StatItem iconName="user" text={nbRegisteredText} containerStyle={styles.item} />
      )}
      <StatItem iconName="time" text={durationText} containerStyle={styles.item} />
      {displayComments && <StatItem iconName="comment" text={nbCommentsText} containerStyle={styles.item} />}
      {hasCertificate && (
        <View style={[styles.item, styles.centered]}>
          <Image source={illustrations.certificate} style={styles.certificate} />
        </View>
      )}
    </View>
  );
});

const CERTIFICATE_SIZE = device.isTablet ? 35 : 25;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-around' },
  item: { maxWidth: '30%', marginHorizontal: metrics.GRIDx1 / 2 },
  centered: { alignSelf: 'center' },
  certificate: { width: CERTIFICATE_SIZE, height: CERTIFICATE_SIZE, alignSelf: 'center' },
});
