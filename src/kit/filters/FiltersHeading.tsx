import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import { FilterTitle } from './FilterTitle';

interface FiltersHeadingProps {
  title?: string;
  /** Shows the reset link. */
  hasFilters: boolean;
  onReset: () => void;
}

/** The first row of a filters dialog. The link moves below a title that leaves it no room. */
export function FiltersHeading({ title, hasFilters, onReset }: FiltersHeadingProps) {
  const { primary } = useColors();
  return (
    <View style={styles.row}>
      {title ? <FilterTitle title={title.toUpperCase()} spaceBelow={0} /> : null}
      {hasFilters && (
        <Touchable accessibilityLabel={i18n.t('reset_filters')} onPress={onReset} style={styles.reset}>
          <ThemedText weight="bold" align="right" color={primary}>
            {i18n.t('reset_filters').toUpperCase()}
          </ThemedText>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: metrics.GRIDx2,
    marginBottom: metrics.GRIDx3,
  },
  // The padding enlarges the touch target without affecting layout.
  reset: { marginStart: 'auto', paddingVertical: metrics.GRIDx3, marginVertical: -metrics.GRIDx3 },
});
