import { metrics } from '#/kit/theme/metrics';

import type { CatalogTrainingRow } from '../../selectors/lists';

export const CARD_GAP = metrics.GRIDx2;

/** Together with half a gap on each side of a card, this gives the page margin. */
export const LIST_PADDING = metrics.PAGE_PADDING - CARD_GAP / 2;

export const keyOfRow = ({ trainingId }: CatalogTrainingRow) => String(trainingId);
