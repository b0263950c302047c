import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { illustrations } from '#/images/images';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

const secondsUntil = (date: string | null) =>
  date ? Math.max(DateUtils.compareDates(DateUtils.currentUtcMysqlDate(), date) / 1000, 0) : 0;

export function ModuleNotAccessibleCountdown({ delayDate }: { delayDate: string | null }) {
  const [remaining, setRemaining] = useState(() => secondsUntil(delayDate));

  useEffect(() => {
    const timer = setInterval(() => setRemaining(secondsUntil(delayDate)), 1000);
    return () => clearInterval(timer);
  }, [delayDate]);

  const { hours, minutes, seconds } = DateUtils.timeToHoursMinsSecs(remaining);
  const units = [
    ['days', Math.floor(hours / 24)],
    ['hours', hours % 24],
    ['minutes', minutes],
    ['seconds', seconds],
  ] as const;

  return (
    <View style={styles.page}>
      <GreetingsHeader image={illustrations.timer} title={i18n.t('module_not_accessible')} />
      <View role="timer" style={styles.units}>
        {units.map(([label, value]) => (
          <View key={label} accessible style={styles.unit}>
            <ThemedText weight="bold" align="center" useDefaultLineHeight style={styles.digits}>
              {String(value).padStart(2, '0')}
            </ThemedText>
            <ThemedText size="s" align="center" numberOfLines={1}>
              {i18n.t(label)}
            </ThemedText>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: metrics.GRIDx3 },
  units: { flexDirection: 'row', gap: metrics.GRIDx1, ...metrics.LOGIN_INPUT_WIDTH },
  unit: {
    flex: 1,
    gap: metrics.GRIDx1,
    paddingVertical: metrics.GRIDx2,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
  },
  digits: { fontSize: 22, fontVariant: ['tabular-nums'] },
});
