import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { metrics } from '#/kit/theme/metrics';

import { FilterTitle } from './FilterTitle';

interface FilterSectionProps {
  title: string;
  titleSpace?: number;
  style?: StyleProp<ViewStyle>;
}

export function FilterSection({
  title,
  titleSpace = metrics.GRIDx2,
  style,
  children,
}: PropsWithChildren<FilterSectionProps>) {
  return (
    <View style={[styles.section, style]}>
      <FilterTitle title={title} spaceBelow={titleSpace} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { marginBottom: metrics.GRIDx5 },
});
