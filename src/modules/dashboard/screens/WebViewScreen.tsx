import type { ScreenProps } from '#/core/navigation/routeConfig';
import { OverlayLoader } from '#/kit/overlays/OverlayLoader';
import { InAppPage } from '#/modules/news/ui';

export function WebViewScreen({ route: { params } }: ScreenProps<'WebView'>) {
  return <InAppPage url={params?.uri} title={params?.title} renderLoading={() => <OverlayLoader show />} />;
}
