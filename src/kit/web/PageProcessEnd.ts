import { createContext } from 'react';

import type { WebViewProps } from '#/platform/webView/types';

/** Provided by a screen whose page needs more than its source loaded again after the system has ended its process. */
export const PageProcessEnd = createContext<WebViewProps['onProcessEnd']>(undefined);
