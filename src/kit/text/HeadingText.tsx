import { colors } from '#/core/colors';
import { useColors } from '#/kit/theme/customization';

import { ThemedText, type ThemedTextProps } from './ThemedText';

const looks = {
  title1: { weight: 'bold', size: 's', useDefaultLineHeight: true, color: colors.baliHaiGrey },
  title2: { weight: 'bold', color: colors.heatherGrey },
  title3: { weight: 'bold', size: 'm' },
  title4: { weight: 'bold', size: 'm', useDefaultLineHeight: true, color: colors.baliHaiGrey },
  title5: { weight: 'bold', size: 'l', useDefaultLineHeight: true },
  headerTitle: { weight: 'bold', useDefaultLineHeight: true, color: colors.baliHaiGrey },
  subtitle: { size: 's', color: colors.baliHaiGrey },
  more: { weight: 'bold', size: 's', useDefaultLineHeight: true },
  link: { size: 's', underline: true },
  link2: { size: 's', useDefaultLineHeight: true },
  dialogTitle: { weight: 'bold', size: 'm', useDefaultLineHeight: true },
} satisfies Record<string, ThemedTextProps>;

export type HeadingType = keyof typeof looks;

interface HeadingTextProps extends ThemedTextProps {
  type: HeadingType;
}

/** Text with a preset style. Explicit props override the preset. */
export function HeadingText({ type, ...props }: HeadingTextProps) {
  const { primary } = useColors();
  if (!Object.hasOwn(looks, type)) return null;
  return <ThemedText {...looks[type]} {...(type === 'more' && { color: primary })} {...props} />;
}
