import { i18n } from '#/core/i18n/i18n';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import { AppWebView } from '#/kit/web/AppWebView';
import type { WebViewProps } from '#/platform/webView/types';

export const PageError = () => <EmptyContent iconName="frown-o" text={i18n.t('something_went_wrong')} />;

/** A web page to read, with a loader and an error view. */
export const DocumentPage = ({ url, ...props }: WebViewProps & { url: string }) => (
  <AppWebView
    source={{ uri: url }}
    isSandboxed
    startInLoadingState
    renderLoading={() => <Loader cover />}
    renderError={() => <PageError />}
    {...props}
  />
);
