import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { LinkService } from '#/core/services/LinkService';
import { frontUrlSelector } from '#/core/session/authenticationSelectors';
import { useAppSelector } from '#/core/store/hooks';
import { Loader } from '#/kit/feedback/Loader';
import type { WebViewProps, WebViewRequest } from '#/platform/webView/types';

import { AppWebView } from './AppWebView';

interface FramePageProps extends Omit<WebViewProps, 'source' | 'style' | 'onLoad'> {
  url: string;
}

/** The web view hands whatever its whitelist excludes to the system, so `shouldLoad` has to see every URL. */
const ANY_ORIGIN = ['*'];

const PAGE_URL = /^(?:https?|about):/i;
const BUILT_URL = /^(?:blob|data):/i;

/** Any author can embed a page, so it must not open other apps. */
const shouldLoad = ({ url, isTopFrame }: WebViewRequest) =>
  PAGE_URL.test(url) || (!isTopFrame && BUILT_URL.test(url));

/** An embedded web page on a black background. */
export function FramePage({ url, ...props }: FramePageProps) {
  const [hasLoaded, setHasLoaded] = useState(false);
  // Video platforms reject embeds without a referrer.
  const frontUrl = useAppSelector(frontUrlSelector);
  return (
    <AppWebView
      source={{ uri: LinkService.completeUrl(url), headers: { Referer: frontUrl } }}
      // Pages without a background usually have dark text.
      style={[styles.page, hasLoaded && styles.loadedPage]}
      startInLoadingState
      renderLoading={() => <Loader cover color={colors.white} />}
      onLoad={() => setHasLoaded(true)}
      // Any author can embed a page, and the app may already have camera permission.
      mediaCapturePermissionGrantType="deny"
      isSandboxed
      originWhitelist={ANY_ORIGIN}
      onShouldStartLoadWithRequest={shouldLoad}
      // Otherwise Android hands every link for a new window to the system.
      onOpenWindow={({ nativeEvent: { targetUrl } }) =>
        LinkService.isWebUrl(targetUrl) && LinkService.openUrl(targetUrl)
      }
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'transparent' },
  loadedPage: { backgroundColor: colors.white },
});
