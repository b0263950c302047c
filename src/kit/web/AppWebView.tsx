import { i18n } from '#/core/i18n/i18n';
import { CookieService } from '#/core/services/CookieService';
import { WebView } from '#/platform/webView';
import type { WebViewProps } from '#/platform/webView/types';

/** Use this for every web view: it applies the app's cookie policy. */
export function AppWebView({ accessibilityLabel, ...props }: WebViewProps) {
  return (
    <WebView
      {...props}
      accessibilityLabel={accessibilityLabel || i18n.t('step_types.iframe')}
      incognito={!CookieService.USE_COOKIES}
    />
  );
}
