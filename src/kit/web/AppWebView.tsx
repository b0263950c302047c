import { i18n } from '#/core/i18n/i18n';
import { CookieService } from '#/core/services/CookieService';
import { LinkService } from '#/core/services/LinkService';
import { device } from '#/platform/device';
import { WebView } from '#/platform/webView';
import type { WebViewProps } from '#/platform/webView/types';

/** iOS never reports that such a page has loaded, so its spinner would stay and cover the play button. */
const MEDIA_URL = /^https?:[^?#]+\.(?:mp[34]|m4[av]|mov|webm|wav|aac|m3u8)(?:[?#]|$)/i;

/** Use this for every web view: it applies the app's cookie policy and avoids plain HTTP. */
export function AppWebView({ accessibilityLabel, source, ...props }: WebViewProps) {
  const isIosMedia = device.system === 'ios' && source && 'uri' in source && MEDIA_URL.test(source.uri);
  return (
    <WebView
      {...props}
      {...(isIosMedia && { renderLoading: () => <></> })}
      source={source && 'uri' in source ? { ...source, uri: LinkService.secureUrl(source.uri) } : source}
      accessibilityLabel={accessibilityLabel || i18n.t('step_types.iframe')}
      incognito={!CookieService.USE_COOKIES}
    />
  );
}
