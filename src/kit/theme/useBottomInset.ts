import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';

import { getBottomSpace } from './deviceSpaces';

/** The space that clears the home indicator. Offline it is 0, because the connection banner covers it. */
export const useBottomInset = () => (useAppSelector(isConnectedSelector) ? getBottomSpace() : 0);
