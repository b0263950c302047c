import { createContext } from 'react';

import type { WebViewProps } from '#/platform/webView/types';

/** For screens whose web page cannot simply be loaded again after the system has ended its process. */
export const PageProcessEnd = createContext<WebViewProps['onProcessEnd']>(undefined);
