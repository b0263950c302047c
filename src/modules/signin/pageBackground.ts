import { colors } from '#/core/colors';
import type { FormattedCustomization } from '#/kit/theme/customization';

interface PageBackground {
  color: string;
  imageUrl?: string;
}

/** What lies behind all that has to do with signing in; the colour also shows until a picture has arrived. */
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

/** White fields would be lost on a white page. */
export const getFieldColor = (customization: FormattedCustomization) =>
  /^#(f{3}|f{6})$/i.test(getPageBackground(customization).color) ? colors.polarGrey : colors.white;
