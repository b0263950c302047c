import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { Platform } from 'react-native';
import { WebView as DeviceWebView } from 'react-native-webview';

import { appState } from '#/platform/appState';

import { PAUSE_WHILE_HIDDEN } from './pageScripts';
import { createReloadLimit } from './shared';
import type { WebViewHandle, WebViewProps } from './types';

/** Without a listener, the library logs the page's URL, which may contain an access token. */
const logFailure: WebViewProps['onError'] = ({ nativeEvent: { code, description } }) =>
  console.warn('A page could not be loaded', code, description);

/** Waits for the foreground: in the background, the system may soon end the new page as well. */
function useProcessEnd(onEnd: (wasInForeground: boolean) => void) {
  const isEnded = useRef(false);
  const reportEnd = useEffectEvent(onEnd);

  useEffect(
    () =>
      appState.subscribe(state => {
        if (state !== 'active' || !isEnded.current) return;
        isEnded.current = false;
        reportEnd(false);
      }),
    [],
  );

  return () => {
    if (appState.current() === 'active') onEnd(true);
    else isEnded.current = true;
  };
}

export function WebView({
  ref,
  isSandboxed,
  isOwnPage,
  injectedJavaScript = '',
  onError = logFailure,
  onProcessEnd,
  ...props
}: WebViewProps) {
  const view = useRef<DeviceWebView>(null);
  const [visit, setVisit] = useState(0);
  const [mayReload] = useState(createReloadLimit);

  // A new view, because on Android the old one is dead, and on iOS its `reload` leaves an HTML source blank.
  const reloadPage = (wasInForeground: boolean) => {
    if (mayReload(wasInForeground)) setVisit(count => count + 1);
  };
  const handleProcessEnd = useProcessEnd(onProcessEnd ?? reloadPage);

  useImperativeHandle(
    ref,
    (): WebViewHandle => ({
      reload: () => view.current?.reload(),
      stopLoading: () => view.current?.stopLoading(),
      injectJavaScript: script => view.current?.injectJavaScript(script),
    }),
    [],
  );

  return (
    <DeviceWebView<object>
      key={visit}
      ref={view}
      injectedJavaScript={
        Platform.OS === 'android' ? PAUSE_WHILE_HIDDEN + injectedJavaScript : injectedJavaScript
      }
      onError={onError}
      onContentProcessDidTerminate={handleProcessEnd}
      onRenderProcessGone={handleProcessEnd}
      // iOS's normal rate. Without one, a page brakes as soon as it is let go.
      decelerationRate={0.998}
      {...props}
    />
  );
}
