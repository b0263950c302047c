import { createFlagSelector } from '#/core/store/flags';
import { useAppSelector } from '#/core/store/hooks';
import DynamicLinkListenerView from '#/kit/overlays/DynamicLinkListenerView';

const isSigningInSelector = createFlagSelector('DYNAMIC_LINK_SERVICE_LOADING');

const DynamicLinkListener = () => <DynamicLinkListenerView isLoading={useAppSelector(isSigningInSelector)} />;

export default DynamicLinkListener;
