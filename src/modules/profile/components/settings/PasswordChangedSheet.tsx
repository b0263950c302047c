import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { EventBus } from '#/core/services/EventBus';
import { BottomSheet, type BottomSheetHandle } from '#/kit/dialogs/BottomSheet';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

const HEIGHT = 200;
const SHOWN_DURATION = 2000;

/** Confirms each password change for a moment. */
export function PasswordChangedSheet() {
  const sheet = useRef<BottomSheetHandle>(null);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const subscription = EventBus.subscribe(EventBus.EVENTS.HIDE_CHANGE_PASSWORD_DIALOG, () => {
      sheet.current?.show();
      clearTimeout(timer);
      timer = setTimeout(() => sheet.current?.hide(), SHOWN_DURATION);
    });
    return () => {
      EventBus.remove(subscription);
      clearTimeout(timer);
    };
  }, []);

  return (
    <BottomSheet ref={sheet} accessibilityLabel={i18n.t('password_changed')} height={HEIGHT}>
      <View role="alert" style={styles.content}>
        <View style={styles.circle}>
          <Icon name="done" size={metrics.GRIDx6} color={colors.white} />
        </View>
        <ThemedText weight="medium" align="center" useDefaultLineHeight style={styles.text}>
          {i18n.t('password_changed')}
        </ThemedText>
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: metrics.GRIDx2 },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: metrics.GRIDx10,
    height: metrics.GRIDx10,
    borderRadius: metrics.GRIDx5,
    backgroundColor: colors.green,
  },
  text: { width: '40%' },
});
