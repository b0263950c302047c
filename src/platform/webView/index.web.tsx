import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { files } from '#/platform/files';
import { FRAME_PERMISSIONS, SANDBOX_RIGHTS } from './shared';
import type { WebViewHandle, WebViewNavigation, WebViewProps } from './types';

/**
 * Gives inline HTML the bridge that it has on devices. The frame is sandboxed, so it talks to the app by
 * messages: a string is the page's own, `address` is a followed link, `script` is code to run.
 */
const PAGE_SCRIPT = `
  window.ReactNativeWebView = { postMessage: function (text) { parent.postMessage(String(text), '*'); } };
  addEventListener('message', function (event) {
    if (event.source === parent && event.data && event.data.script) (0, eval)(event.data.script);
  });
  addEventListener('click', function (event) {
    var link = event.target.closest && event.target.closest('a[href]');
    if (!link || !/^https?:/.test(link.href) || event.defaultPrevented) return;
    event.preventDefault();
    parent.postMessage({ address: link.href }, '*');
  });
`;

const PAGE_RIGHTS = 'allow-forms allow-popups allow-popups-to-escape-sandbox';
const CAPTURE_PERMISSIONS = 'camera; microphone';

/** Injects the script first, but after the tags that control parsing. */
function withPageScript(html: string, firstScript = '') {
  const script = `<script>${PAGE_SCRIPT}${firstScript}</script>`;
  const start = /<head\b[^>]*>/i.exec(html) ?? /^\s*<!doctype[^>]*>/i.exec(html);
  if (!start) return script + html;
  const end = start.index + start[0].length;
  return html.slice(0, end) + script + html.slice(end);
}

function parseUrl(url: string): URL | null {
  try {
    return new URL(url);
  } catch {
    return null;
  }
}

const readAddress = (data: unknown): string | null =>
  typeof data === 'object' && data && 'address' in data && typeof data.address === 'string'
    ? data.address
    : null;

/** A cross-origin page may post its URL. It is trusted only for its own origin. */
function readOwnAddress({ data, origin }: MessageEvent<unknown>): string | null {
  if (typeof data !== 'object' || !data || !('url' in data) || typeof data.url !== 'string') return null;
  return parseUrl(data.url)?.origin === origin ? data.url : null;
}

/** Unavailable for cross-origin and sandboxed pages. */
function readDocument(frame: HTMLIFrameElement | null): Document | null {
  try {
    return frame?.contentDocument ?? null;
  } catch {
    return null;
  }
}

/** A page of the app's own origin gets no same-origin rights: it could use them to remove its sandbox. */
function getSandbox(url: string) {
  const origin = parseUrl(url)?.origin;
  const isForeign = origin !== undefined && origin !== window.location.origin;
  return isForeign ? `${SANDBOX_RIGHTS} allow-same-origin` : SANDBOX_RIGHTS;
}

function runScript(frame: HTMLIFrameElement | null, script: string) {
  const page = readDocument(frame);
  if (!page) {
    frame?.contentWindow?.postMessage({ script }, '*');
    return;
  }
  const element = page.createElement('script');
  element.textContent = script;
  page.documentElement.append(element);
  element.remove();
}

export function WebView({ ref, source, style, containerStyle, ...props }: WebViewProps) {
  const { javaScriptEnabled = true, scrollEnabled = true, startInLoadingState, renderLoading } = props;
  const mayCapture = props.mediaCapturePermissionGrantType !== 'deny';
  const html = source && 'html' in source ? source.html : undefined;
  const uri = source && 'uri' in source ? source.uri : undefined;
  const origin = uri ?? html;

  const frame = useRef<HTMLIFrameElement>(null);
  const isStopped = useRef(false);
  const [place, setPlace] = useState<{ origin?: string; address: string }>();
  const [visit, setVisit] = useState(0);
  const [isLoading, setIsLoading] = useState(true);
  const address = place?.origin === origin ? place?.address : undefined;

  const go = (target: string) => setPlace({ origin, address: target });

  const navigate = (navigation: Partial<WebViewNavigation> & { url: string }) =>
    props.onNavigationStateChange?.({ loading: false, title: '', ...navigation });

  /** A listener may cancel the navigation. */
  const start = (url: string, navigationType?: string) => {
    // In a frame, such a URL would run with the app's own origin.
    if (parseUrl(url)?.protocol === 'javascript:') return;
    if (props.onShouldStartLoadWithRequest?.({ url }) === false) return;
    isStopped.current = false;
    navigate({ url, loading: true, navigationType });
    if (!isStopped.current) go(url);
  };

  const open = useEffectEvent((shown: string) => {
    props.onLoadStart?.();
    start(shown);
  });

  useEffect(() => {
    if (!uri) return;
    let isCurrent = true;
    void files.displayUri(uri).then(shown => isCurrent && open(shown));
    return () => {
      isCurrent = false;
    };
  }, [uri]);

  const hear = useEffectEvent((message: MessageEvent<unknown>) => {
    const { source: sender, data } = message;
    if (!sender || sender !== frame.current?.contentWindow) return;
    if (typeof data === 'string') props.onMessage?.({ nativeEvent: { data } });
    const target = address === undefined ? readAddress(data) : readOwnAddress(message);
    if (!target) return;
    if (address === undefined) start(target, 'click');
    else navigate({ url: target });
  });

  useEffect(() => {
    const listener = (event: MessageEvent<unknown>) => hear(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  useImperativeHandle(
    ref,
    (): WebViewHandle => ({
      reload: () => setVisit(count => count + 1),
      stopLoading() {
        isStopped.current = true;
      },
      injectJavaScript: script => runScript(frame.current, script),
    }),
    [],
  );

  const finish = () => {
    const page = readDocument(frame.current);
    setIsLoading(false);
    if (props.injectedJavaScript) runScript(frame.current, props.injectedJavaScript);
    props.onLoad?.();
    props.onLoadEnd?.();
    navigate({ url: page?.URL ?? address ?? 'about:blank', title: page?.title });
  };

  const rights = javaScriptEnabled ? `allow-scripts ${PAGE_RIGHTS}` : PAGE_RIGHTS;
  const page =
    address === undefined && html !== undefined
      ? {
          srcDoc: withPageScript(html, props.injectedJavaScriptBeforeContentLoaded),
          sandbox: props.isOwnPage ? undefined : rights,
        }
      : { src: address, sandbox: props.isSandboxed && address ? getSandbox(address) : undefined };

  return (
    <View style={[styles.container, containerStyle]}>
      <View style={[styles.container, style]}>
        {(page.srcDoc !== undefined || page.src) && (
          <iframe
            key={visit}
            ref={frame}
            title={props.accessibilityLabel ?? ''}
            {...page}
            allow={mayCapture ? `${FRAME_PERMISSIONS}; ${CAPTURE_PERMISSIONS}` : FRAME_PERMISSIONS}
            scrolling={scrollEnabled ? 'auto' : 'no'}
            style={frameStyle}
            onLoad={finish}
          />
        )}
      </View>
      {startInLoadingState && isLoading && renderLoading?.()}
    </View>
  );
}

const styles = StyleSheet.create({ container: { flex: 1, overflow: 'hidden' } });

// The second half of a double click that opened the page would select the whole frame.
const frameStyle = { border: 0, width: '100%', height: '100%', userSelect: 'none' } as const;
