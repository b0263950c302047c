import { useEffect } from 'react';

import { DynamicLinkService } from '#/core/services/DynamicLinkService';

import { OverlayLoader } from './OverlayLoader';

/** Follows the links that reach the running application, and covers it while one signs a learner in. */
export function DynamicLinkListenerView({ isLoading }: { isLoading: boolean }) {
  useEffect(() => {
    DynamicLinkService.addDynamicLinkListener();
    return DynamicLinkService.removeDynamicLinkListener;
  }, []);

  return <OverlayLoader show={isLoading} />;
}
