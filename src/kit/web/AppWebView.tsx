import { CookieService } from '#/core/services/CookieService';
import { WebView } from '#/platform/webView';
import type { WebViewProps } from '#/platform/webView/types';

/** The one web view of the application: it decides for all whether web pages keep cookies. */
export function AppWebView(props: WebViewProps) {
  return <WebView {...props} incognito={!CookieService.USE_COOKIES} />;
}
