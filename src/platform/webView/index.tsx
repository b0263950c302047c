import { useImperativeHandle, useRef } from 'react';
import { WebView as DeviceWebView } from 'react-native-webview';

import type { WebViewHandle, WebViewProps } from './types';

/** Without a listener, the library logs the page's URL, which may contain an access token. */
const logFailure: WebViewProps['onError'] = ({ nativeEvent: { code, description } }) =>
  console.warn('A page could not be loaded', code, description);

export function WebView({ ref, isSandboxed, isOwnPage, onError = logFailure, ...props }: WebViewProps) {
  const view = useRef<DeviceWebView>(null);

  useImperativeHandle(
    ref,
    (): WebViewHandle => ({
      reload: () => view.current?.reload(),
      stopLoading: () => view.current?.stopLoading(),
      injectJavaScript: script => view.current?.injectJavaScript(script),
    }),
    [],
  );

  return <DeviceWebView ref={view} onError={onError} {...props} />;
}
