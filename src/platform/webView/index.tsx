import { useImperativeHandle, useRef } from 'react';
import { WebView as DeviceWebView } from 'react-native-webview';

import type { WebViewHandle, WebViewProps } from './types';

export function WebView({ ref, isSandboxed, isOwnPage, ...props }: WebViewProps) {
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

  return <DeviceWebView ref={view} {...props} />;
}
