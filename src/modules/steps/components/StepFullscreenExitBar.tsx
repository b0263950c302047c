import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { Header } from '#/kit/headers/Header';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

const SIZE = 28;

export function StepFullscreenExitBar({ onExit }: { onExit: () => void }) {
  const { primary } = useColors();
  const button = (
    <Touchable accessibilityLabel={i18n.t('close')} onPress={onExit} style={styles.button}>
      <View style={[styles.disc, { backgroundColor: primary }]}>
        <Icon name="fail" size={10} color={colors.white} />
      </View>
    </Touchable>
  );
  return <Header withStatusBarSpace={false} headerRight={button} />;
}

const styles = StyleSheet.create({
  button: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: metrics.GRIDx2 },
  disc: { alignItems: 'center', justifyContent: 'center', width: SIZE, height: SIZE, borderRadius: SIZE / 2 },
});
