import { getLineHeight } from '#/kit/text/tallScripts';
import { metrics } from '#/kit/theme/metrics';

import { IMAGE_SIZE } from './collapse';

export const STAR_SIZE = metrics.GRIDx4;

/** The rows of the expanded header. Line heights depend on the language. */
export const getHeights = () => ({
  top: metrics.GRIDx1,
  carousel: IMAGE_SIZE + STAR_SIZE,
  title: getLineHeight('xl') + metrics.GRIDx1,
  points: getLineHeight('default') + metrics.GRIDx2,
  bar: 20,
  texts: 2 * getLineHeight('s') + metrics.GRIDx1,
});

/** The placeholder and the error view take the same height, so that the tabs below don't move. */
export const getTotalHeight = () => Object.values(getHeights()).reduce((sum, height) => sum + height);
