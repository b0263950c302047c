import { colors } from '#/core/colors';
import type { FormattedCustomization } from '#/kit/theme/customization';

interface PageBackground {
  color: string;
  imageUrl?: string;
}

/** The background of the sign-in screens. The colour also shows while the image loads. */
export function getPageBackground({
  customBackgroundType,
  loginBackgroundColor,
  loginImageUrl,
}: FormattedCustomization): PageBackground {
  if (customBackgroundType === 'image' && loginImageUrl) {
    return { color: colors.polarGrey, imageUrl: loginImageUrl };
  }
  if (customBackgroundType === 'color' && loginBackgroundColor) return { color: loginBackgroundColor };
  return { color: colors.white };
}

/** White fields would be invisible on a white page. */
export const getFieldColor = (customization: FormattedCustomization) =>
  /^#(f{3}|f{6})$/i.test(getPageBackground(customization).color) ? colors.polarGrey : colors.white;
