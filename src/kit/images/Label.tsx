import { type ComponentProps, memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

interface LabelProps {
  content: string;
  textSize?: ComponentProps<typeof ThemedText>['size'];
  containerStyle?: StyleProp<ViewStyle>;
}

export const Label = memo(function Label({ content, textSize = 's', containerStyle }: LabelProps) {
  return (
    <View style={[styles.container, containerStyle]}>
      <ThemedText size={textSize} useDefaultLineHeight>
        {content}
      </ThemedText>
    </View>
  );
});

const styles = StyleSheet.create({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    marginEnd: metrics.GRIDx2,
    marginVertical: metrics.GRIDx1,
    paddingHorizontal: metrics.GRIDx2,
    paddingVertical: metrics.GRIDx1,
    borderRadius: metrics.GRIDx3,
    borderWidth: 1,
    borderColor: colors.baliHaiGrey,
  },
});
