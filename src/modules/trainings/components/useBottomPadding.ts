import { metrics } from '#/kit/theme/metrics';
import { useBottomInset } from '#/kit/theme/useBottomInset';

/** The padding below scrolling content. */
export const useBottomPadding = () => metrics.PAGE_PADDING + useBottomInset();
