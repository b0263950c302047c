import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { HeadingText } from '#/kit/buttons/HeadingText';
import metrics from '#/kit/theme/metrics';

interface FilterSectionProps {
  title: string;
  titleSpace?: number;
  style?: StyleProp<ViewStyle>;
}

/** One filter below its title. */
export function FilterSection({
  title,
  titleSpace = metrics.GRIDx2,
  style,
  children,
}: PropsWithChildren<FilterSectionProps>) {
  return (
    <View style={[styles.section, style]}>
      <HeadingText type="title2" role="heading" style={{ marginBottom: titleSpace }}>
        {title}
      </HeadingText>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { marginBottom: metrics.GRIDx5 },
});
