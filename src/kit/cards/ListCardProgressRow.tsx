import { type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { ProgressBar } from '#/kit/feedback/ProgressBar';
import { getLineHeight } from '#/kit/text/tallScripts';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import type { ProgressRow } from './ListCard.types';

/** Uses columns so the bars align whatever the length of their labels. */
export function ListCardProgressRow({ data, displayProgressText = false }: ProgressRow) {
  const { primary } = useColors();
  const entries = data.map(({ title, progress }) => ({ title: title ?? i18n.t('progression'), progress }));

  const renderCells = (renderCell: (entry: (typeof entries)[number]) => ReactNode) =>
    entries.map((entry, position) => (
      <View key={position} style={[styles.cell, { height: getLineHeight('s') }]}>
        {renderCell(entry)}
      </View>
    ));
  return (
    <View style={styles.row}>
      <View aria-hidden style={styles.titles}>
        {renderCells(({ title }) => (
          <ThemedText size="s" color={colors.baliHaiGrey} numberOfLines={1}>
            {title}
          </ThemedText>
        ))}
      </View>
      <View style={styles.bars}>
        {renderCells(({ title, progress }) => (
          // A card's name is made up of labels, so the value has to be in this one. Devices would drop the
          // label of a view that only arranges its children.
          <View
            collapsable={false}
            role="img"
            aria-label={i18n.t('colon', { before: title, after: `${progress}%` })}
          >
            <ProgressBar
              progress={progress}
              backgroundColor="rgba(50,50,93,0.04)"
              height={metrics.GRIDx1}
              rounded
            />
          </View>
        ))}
      </View>
      {displayProgressText && (
        <View aria-hidden style={styles.percentages}>
          {renderCells(({ progress }) => (
            <ThemedText size="s" color={primary} align="right">
              {`${progress}%`}
            </ThemedText>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row' },
  cell: { justifyContent: 'center' },
  titles: { gap: metrics.GRIDx1, maxWidth: '50%', marginEnd: metrics.GRIDx2 },
  bars: { gap: metrics.GRIDx1, flex: 1 },
  percentages: { gap: metrics.GRIDx1, marginStart: metrics.GRIDx1 },
});
