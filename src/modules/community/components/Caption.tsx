import { colors } from '#/core/colors';
import { ThemedText, type ThemedTextProps } from '#/kit/text/ThemedText';

export const Caption = (props: ThemedTextProps) => (
  <ThemedText size="s" color={colors.ravenGrey} {...props} />
);
