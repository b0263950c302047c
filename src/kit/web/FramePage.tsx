import { type RefObject, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { useFocusChange } from '#/core/navigation/useFocusChange';
import { LinkService } from '#/core/services/LinkService';
import { frontUrlSelector } from '#/core/session/authenticationSelectors';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector, useAppStore } from '#/core/store/hooks';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import { device } from '#/platform/device';
import type { WebViewHandle, WebViewProps, WebViewRequest } from '#/platform/webView/types';

import { AppWebView } from './AppWebView';
import { getFramingPage } from './framingPage';

interface FramePageProps extends Omit<WebViewProps, 'ref' | 'source' | 'style' | 'onLoad' | 'renderError'> {
  ref?: RefObject<WebViewHandle | null>;
  url: string;
  /** Sign-in pages forbid framing. Without a frame, Android lets the page use the camera. */
  isFramed?: boolean;
}

/** The web view hands whatever its whitelist excludes to the system, so `shouldLoad` has to see every URL. */
const ANY_ORIGIN = ['*'];

const PAGE_URL = /^(?:https?|about):/i;
const BUILT_URL = /^(?:blob|data):/i;

/** Any author can embed a page, so it must not open other apps. */
const shouldLoad = ({ url, isTopFrame }: WebViewRequest) =>
  PAGE_URL.test(url) || (!isTopFrame && BUILT_URL.test(url));

const IS_ANDROID = device.system === 'android';

/** An iPhone's full-screen video would also cover the screen that a notification opens. */
const PAUSE = `document.querySelectorAll('audio, video').forEach(media => {
  media.pause();
  media.webkitExitFullscreen?.();
}); true;`;

/** Android's code for a host that cannot be reached. */
const UNREACHABLE = -2;

const FrameError = ({ code }: { code: number }) => (
  <View style={styles.error}>
    <EmptyContent text={`Error code: ${code}`} color="#fff" iconName="video" />
  </View>
);

/** An embedded web page on a black background. */
export function FramePage({ ref, url, isFramed = true, ...props }: FramePageProps) {
  const ownRef = useRef<WebViewHandle>(null);
  const page = ref ?? ownRef;
  const uri = LinkService.completeUrl(url);
  const [hasLoaded, setHasLoaded] = useState(false);
  // Video platforms reject embeds without a referrer.
  const frontUrl = useAppSelector(frontUrlSelector);
  const store = useAppStore();
  // Android does not report that a frame failed to load.
  const [isUnreachable] = useState(
    () => IS_ANDROID && !(LinkService.isWebUrl(uri.toLowerCase()) && isConnectedSelector(store.getState())),
  );

  const reportUnreachable = useEffectEvent(() =>
    props.onError?.({ nativeEvent: { code: UNREACHABLE, description: '' } }),
  );
  useLayoutEffect(() => {
    if (isUnreachable) reportUnreachable();
  }, [isUnreachable]);

  // On iOS, the page plays on when another screen covers it. Hiding it would reload it.
  useFocusChange(isFocused => {
    if (!isFocused && device.system === 'ios') page.current?.injectJavaScript(PAUSE);
  });

  if (isUnreachable) return <FrameError code={UNREACHABLE} />;
  return (
    <AppWebView
      ref={page}
      // Android's web view lets its page film and download without asking, but a frame can be denied both.
      source={
        IS_ANDROID && isFramed
          ? { html: getFramingPage(LinkService.secureUrl(uri)), baseUrl: frontUrl }
          : { uri, headers: { Referer: frontUrl } }
      }
      // Pages without a background usually have dark text.
      style={[styles.page, hasLoaded && styles.loadedPage]}
      startInLoadingState
      renderLoading={() => <Loader cover color={colors.white} />}
      renderError={(_domain, code) => <FrameError code={code} />}
      onLoad={() => setHasLoaded(true)}
      // Any author can embed a page, and the app may already have camera permission.
      mediaCapturePermissionGrantType="deny"
      // iOS shows a page's prompt as a dialog of the app, without the page's URL.
      injectedJavaScriptBeforeContentLoaded="window.prompt = () => null;"
      injectedJavaScriptBeforeContentLoadedForMainFrameOnly={false}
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
  error: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.green,
  },
});
