import { useEffect } from 'react';

import { DynamicLinkService } from '#/core/services/DynamicLinkService';
import { createFlagSelector } from '#/core/store/flags';
import { useAppSelector } from '#/core/store/hooks';
import { OverlayLoader } from '#/kit/overlays/OverlayLoader';

const isSigningInSelector = createFlagSelector('DYNAMIC_LINK_SERVICE_LOADING');

/** Follows the links that reach the running application, and covers it while one signs a learner in. */
const DynamicLinkListener = () => {
  const isSigningIn = useAppSelector(isSigningInSelector);

  useEffect(() => {
    DynamicLinkService.addDynamicLinkListener();
    return () => DynamicLinkService.removeDynamicLinkListener();
  }, []);

  return <OverlayLoader show={isSigningIn} />;
};

export default DynamicLinkListener;
