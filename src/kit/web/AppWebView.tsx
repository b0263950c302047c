import { i18n } from '#/core/i18n/i18n';
import { CookieService } from '#/core/services/CookieService';
import { LinkService } from '#/core/services/LinkService';
import { WebView } from '#/platform/webView';
import type { WebViewProps } from '#/platform/webView/types';

/** Use this for every web view: it applies the app's cookie policy and avoids plain HTTP. */
export function AppWebView({ accessibilityLabel, source, ...props }: WebViewProps) {
  return (
    <WebView
      {...props}
      source={source && 'uri' in source ? { ...source, uri: LinkService.secureUrl(source.uri) } : source}
      accessibilityLabel={accessibilityLabel || i18n.t('step_types.iframe')}
      incognito={!CookieService.USE_COOKIES}
    />
  );
}
