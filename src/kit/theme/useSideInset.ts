import { getHorizontalSpace } from './deviceSpaces';
import { metrics } from './metrics';
import { useScreenOrientation } from './orientation';

/** The horizontal margin that clears a notch in landscape. */
export const useSideInset = () => (metrics.isLandscape(useScreenOrientation()) ? getHorizontalSpace() : 0);
