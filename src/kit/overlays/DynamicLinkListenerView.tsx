import { useEffect } from 'react';

import { DynamicLinkService } from '#/core/services/DynamicLinkService';

import { OverlayLoader } from './OverlayLoader';

/** Handles links while the app is running, and shows an overlay while one signs a learner in. */
export function DynamicLinkListenerView({ isLoading }: { isLoading: boolean }) {
  useEffect(() => {
    DynamicLinkService.addDynamicLinkListener();
    return DynamicLinkService.removeDynamicLinkListener;
  }, []);

  return <OverlayLoader show={isLoading} />;
}
