import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '#/kit/buttons/Touchable';
import { Checkbox } from '#/kit/forms/Checkbox';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { type SelectionUpdater, withoutValue, withValue } from './selection';

interface ImageCheckboxItemProps {
  id: number;
  isSelected: boolean;
  name: string;
  imageUrl?: string;
  onValueChange: SelectionUpdater<number>;
}

export const ImageCheckboxItem = memo(function ImageCheckboxItem({
  id,
  isSelected,
  name,
  imageUrl,
  onValueChange,
}: ImageCheckboxItemProps) {
  return (
    <Touchable
      accessibilityRole="checkbox"
      aria-checked={isSelected}
      hitSlop={0}
      activeOpacity={1}
      onPress={() => onValueChange(isSelected ? withoutValue(id) : withValue(id))}
      style={styles.row}
    >
      <Checkbox size={16} selected={isSelected} />
      <ImageWithPlaceholder
        source={{ uri: imageUrl }}
        width={28}
        height={28}
        borderRadius={metrics.BORDER_RADIUS}
        placeholderIconName="school"
        style={styles.picture}
      />
      <ThemedText style={styles.name}>{name}</ThemedText>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: metrics.GRIDx2 },
  picture: { marginHorizontal: metrics.GRIDx2 },
  name: { flex: 1 },
});
