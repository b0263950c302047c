import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { ThemedText } from '#/kit/text/ThemedText';

interface TextDividerProps {
  text: string;
  color?: string;
  borderColor?: string;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

export function TextDivider({
  text,
  color = 'rgba(0,0,0,.85)',
  borderColor = '#e8e8e8',
  textStyle,
  style,
}: TextDividerProps) {
  const line = <View style={[styles.line, { borderBottomColor: borderColor }]} />;
  return (
    <View style={[styles.row, style]}>
      {line}
      <ThemedText weight="bold" align="center" color={color} style={[styles.text, textStyle]}>
        {text}
      </ThemedText>
      {line}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  line: { flex: 1, borderBottomWidth: 1 },
  text: { flexShrink: 1, paddingHorizontal: 18 },
});
