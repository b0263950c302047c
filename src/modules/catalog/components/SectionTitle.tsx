import { StyleSheet } from 'react-native';

import { ThemedText } from '#/kit/text/ThemedText';

export function SectionTitle({ title }: { title: string }) {
  return (
    <ThemedText
      role="heading"
      size="m"
      weight="medium"
      numberOfLines={1}
      useDefaultLineHeight
      style={styles.title}
    >
      {title}
    </ThemedText>
  );
}

const styles = StyleSheet.create({ title: { flexShrink: 1 } });
