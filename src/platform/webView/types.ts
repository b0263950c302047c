import type { Ref } from 'react';
import type { WebViewProps as DeviceWebViewProps } from 'react-native-webview';

export interface WebViewNavigation {
  url: string;
  loading: boolean;
  title: string;
  /** Absent if the platform doesn't report it. */
  navigationType?: string;
}

export interface WebViewRequest {
  url: string;
  /** Only iOS reports it. Android asks about web URLs for the top frame only. */
  isTopFrame?: boolean;
}

interface WebViewEvents {
  onNavigationStateChange?(navigation: WebViewNavigation): void;
  /**
   * Not asked about URLs outside `originWhitelist`: devices hand those to the system. In the browser it is only
   * asked about the first URL, and about links in an HTML source.
   */
  onShouldStartLoadWithRequest?(request: WebViewRequest): boolean;
  onMessage?(event: { nativeEvent: { data: string } }): void;
  onLoadStart?(): void;
  onLoad?(): void;
  /** Called on both success and failure. */
  onLoadEnd?(): void;
  onError?(event: { nativeEvent: { code: number; description: string } }): void;
  /**
   * Called in the foreground, after the system has ended the page's process and left the view blank. Without it, the
   * view loads its source again.
   */
  onProcessEnd?(wasInForeground: boolean): void;
}

export interface WebViewHandle {
  reload(): void;
  stopLoading(): void;
  injectJavaScript(script: string): void;
}

export interface WebViewProps extends Omit<DeviceWebViewProps, keyof WebViewEvents>, WebViewEvents {
  ref?: Ref<WebViewHandle>;
  /** Browser only: the page at `source.uri` may not navigate the app, open dialogs or start downloads. */
  isSandboxed?: boolean;
  /**
   * The HTML source is the app's own, so the browser does not sandbox it. The pages it leads to would inherit
   * the sandbox and lose their cookies.
   */
  isOwnPage?: boolean;
}
