import { useRef } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { useFocusChange } from '#/core/navigation/useFocusChange';
import { escapeHtml } from '#/kit/text/plainText';
import { AppWebView } from '#/kit/web/AppWebView';
import { device } from '#/platform/device';
import type { WebViewHandle } from '#/platform/webView/types';

import type { PlaybackReports } from './types';

interface WebmPlayerProps extends PlaybackReports {
  url: string;
  stepTitle: string;
  onError: () => void;
}

const ONLINE_WEBM = /^https?:[^?#]+\.webm(?:[?#]|$)/i;

/** AVPlayer cannot play WebM, but web views can from iOS 17.4 on. They cannot open a downloaded file. */
export const needsWebmPlayer = (url: string) => device.system === 'ios' && ONLINE_WEBM.test(url);

/** Browsers also send `pause` at the end of a video. */
const getPage = (url: string) => `<!DOCTYPE html>
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>
html, body { height: 100%; margin: 0; background: #000; }
video { display: block; width: 100%; height: 100%; }
</style>
<script>
function report(event) { window.ReactNativeWebView.postMessage(event.type); }
</script>
<video src="${escapeHtml(url)}" controls playsinline onplay="report(event)" onpause="this.ended || report(event)"
  onended="report(event)" onerror="report(event)"></video>`;

const PAUSE = `document.querySelector('video').pause(); true;`;

export function WebmPlayer({ url, stepTitle, onError, validateStep, sendActivity }: WebmPlayerProps) {
  const webView = useRef<WebViewHandle>(null);
  useFocusChange(isFocused => !isFocused && webView.current?.injectJavaScript(PAUSE));

  const receive = (event: string) => {
    if (event === 'error') onError();
    if (event === 'play' || event === 'pause') sendActivity?.(event);
    if (event !== 'ended') return;
    validateStep?.();
    sendActivity?.('complete');
  };
  return (
    <AppWebView
      ref={webView}
      source={{ html: getPage(url) }}
      accessibilityLabel={stepTitle}
      allowsInlineMediaPlayback
      scrollEnabled={false}
      onMessage={({ nativeEvent }) => receive(nativeEvent.data)}
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: colors.black } });
