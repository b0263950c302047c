import { createFlagSelector } from '#/core/store/flags';
import { useAppSelector } from '#/core/store/hooks';

import { DynamicLinkListenerView } from './DynamicLinkListenerView';

const isSigningInSelector = createFlagSelector('DYNAMIC_LINK_SERVICE_LOADING');

export function DynamicLinkListener() {
  return <DynamicLinkListenerView isLoading={useAppSelector(isSigningInSelector)} />;
}
