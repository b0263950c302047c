import { getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

/** The padding that clears the notch in landscape. */
export const useSideInsets = () => ({
  paddingHorizontal: metrics.isLandscape(useScreenOrientation()) ? getHorizontalSpace() : 0,
});
