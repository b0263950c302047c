import { useRef, useState } from 'react';

import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { LinkService } from '#/core/services/LinkService';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import type { WebViewHandle, WebViewNavigation } from '#/platform/webView/types';

import { DocumentPage, PageError } from '../components/DocumentPage';

const ANY_ORIGIN = ['*'];

/** Shows a certificate that is stored on the device. Web pages are not loaded. */
export function CertificateScreen({ route }: ScreenProps<'Certificate'>) {
  const webView = useRef<WebViewHandle>(null);
  const [isRefused, setIsRefused] = useState(false);
  const { url } = route.params;

  const stopWebPage = (navigation: WebViewNavigation) => {
    if (!LinkService.isWebUrl(navigation.url)) return;
    webView.current?.stopLoading();
    // If the first page is stopped, the loader would stay for ever.
    setIsRefused(LinkService.isWebUrl(url));
  };

  if (isRefused) return <PageError />;
  return (
    <>
      <HiddenTitle title={i18n.t('certificate')} />
      <DocumentPage
        ref={webView}
        url={url}
        originWhitelist={ANY_ORIGIN}
        contentMode="mobile"
        allowFileAccess
        onNavigationStateChange={stopWebPage}
      />
    </>
  );
}
