import { createHash } from 'node:crypto';
import { runInNewContext } from 'node:vm';
import { NavigationContext } from '@react-navigation/native';
import { configureStore } from '@reduxjs/toolkit';
import { act, render, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Linking, StyleSheet } from 'react-native';
import {
  createOnShouldStartLoadWithRequest,
  defaultOriginWhitelist,
} from 'react-native-webview/lib/WebViewShared';
import { Provider } from 'react-redux';

import { EventBus } from '#/core/services/EventBus';
import { LinkService } from '#/core/services/LinkService';
import { authenticationReducer, INITIAL_STATE } from '#/core/session/authenticationReducer';
import { connectionReducer } from '#/core/store/connection';
import type { WebViewHandle, WebViewProps } from '#/platform/webView/types';

import { AutoHeightWebView } from './AutoHeightWebView';
import { FramePage } from './FramePage';
import { HEIGHT_SCRIPT_HASH } from './heightScript';
import { IframeRenderer } from './IframeRenderer';

const mockView: { props: WebViewProps; handle: Record<keyof WebViewHandle, jest.Mock> } = {
  props: {},
  handle: { reload: jest.fn(), stopLoading: jest.fn(), injectJavaScript: jest.fn() },
};

jest.mock('#/platform/webView', () => ({
  WebView({ ref, ...props }: WebViewProps) {
    mockView.props = props;
    if (ref && typeof ref === 'object') ref.current = mockView.handle;
    return null;
  },
}));

const getHtml = () =>
  mockView.props.source && 'html' in mockView.props.source ? mockView.props.source.html : '';
const getHeight = () => StyleSheet.flatten(mockView.props.style)?.height;

/** Asks the library's own filter. Only iOS tells whether a request is for the top frame. */
function mayLoad(url: string, isTopFrame?: boolean): boolean {
  const { originWhitelist = defaultOriginWhitelist, onShouldStartLoadWithRequest } = mockView.props;
  const answer = jest.fn();
  const ask = createOnShouldStartLoadWithRequest(answer, originWhitelist, onShouldStartLoadWithRequest);
  ask({ nativeEvent: { url, isTopFrame, lockIdentifier: 1 } } as never);
  return answer.mock.lastCall?.[0];
}

const say = (data: string) => act(() => mockView.props.onMessage?.({ nativeEvent: { data } }));

describe('an auto-height web view', () => {
  it('follows the reported height and ignores other messages', () => {
    render(<AutoHeightWebView source={{ html: '<body>$& text</ BODY></html>' }} defaultHeight={50} />);
    const script = /^<body>\$& text<script>([^]*)<\/script><\/body><\/html>$/.exec(getHtml())?.[1] ?? '';
    expect(HEIGHT_SCRIPT_HASH).toBe(`sha256-${createHash('sha256').update(script).digest('base64')}`);

    expect(getHeight()).toBe(50);
    say('321.5');
    expect(getHeight()).toBe(321);
    say('hello');
    expect(getHeight()).toBe(321);
  });

  it('keeps its page and opens web links externally', () => {
    const openUrl = jest.spyOn(LinkService, 'openUrl').mockReturnValue();
    render(<AutoHeightWebView source={{ html: '' }} />);
    expect(mayLoad('about:blank', true)).toBe(true);
    expect(mayLoad('https://a.example/frame', false)).toBe(true);
    expect(openUrl).not.toHaveBeenCalled();
    expect([mayLoad('https://a.example', true), mayLoad('https://b.example')]).toEqual([false, false]);
    expect(openUrl.mock.calls).toEqual([['https://a.example'], ['https://b.example']]);
  });
});

describe('a frame', () => {
  const passProps = {
    staticContentMaxWidth: 300,
    tagsStyles: {},
    classesStyles: { wide: { width: 280, height: 90 } },
  };
  const src = 'https://a.example/embed';
  const frontUrl = 'https://campus.example';
  const store = configureStore({
    reducer: { authentication: authenticationReducer, connection: connectionReducer },
    preloadedState: { authentication: { ...INITIAL_STATE, frontUrl } },
  });
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;

  it.each([
    [{ width: '560', height: '315' }, false, { width: 560, height: 315 }],
    [{ height: '100%' }, false, { width: 300, height: 200 }],
    [{ class: 'x wide' }, false, { width: 280, height: 90 }],
    [{}, true, { width: 260, height: 200 }],
  ])('with %j (in a question: %s) takes %j', (attributes, isStepScreen, size) => {
    render(
      <IframeRenderer
        htmlAttribs={{ src, ...attributes }}
        passProps={passProps}
        isStepScreen={isStepScreen}
      />,
      { wrapper },
    );
    expect(screen.toJSON()).toMatchObject({ children: [{ props: { style: size } }] });
  });

  it('loads only web URLs, denies the camera and sends a referrer', () => {
    for (const refused of [undefined, 'file:///etc/hosts', 'javascript:x', 'data:text/html,x', '/page']) {
      render(<IframeRenderer htmlAttribs={{ src: refused }} passProps={passProps} />, { wrapper });
      expect(screen.toJSON()).toBeNull();
    }
    render(<IframeRenderer htmlAttribs={{ src: '//a.example/embed' }} passProps={passProps} />, { wrapper });
    expect(screen.toJSON()).not.toBeNull();

    render(<FramePage url=" //a.example/embed" />, { wrapper });
    expect(mockView.props.source).toEqual({ uri: src, headers: { Referer: frontUrl } });
    expect(mockView.props.mediaCapturePermissionGrantType).toBe('deny');
  });

  it('loads web pages and their blob and data URLs, and opens no other app', () => {
    const openSystem = jest.spyOn(Linking, 'canOpenURL');
    const openUrl = jest.spyOn(LinkService, 'openUrl').mockReturnValue();
    openUrl.mockClear();
    render(<IframeRenderer htmlAttribs={{ src }} passProps={passProps} />, { wrapper });
    const loaded: [string, boolean?][] = [
      [src, true],
      ['about:srcdoc', false],
      ['blob:https://a.example/1', false],
      ['data:text/html,x', false],
      ['data:text/html,x'],
    ];
    const dropped: [string, boolean?][] = [
      ['data:text/html,x', true],
      ['sms:123', false],
      ['orvanta://open?link=a:b', true],
      ['intent://x#Intent;end'],
    ];
    for (const request of loaded) expect([request, mayLoad(...request)]).toEqual([request, true]);
    for (const request of dropped) expect([request, mayLoad(...request)]).toEqual([request, false]);

    for (const targetUrl of ['sms:123', 'https://a.example/more'])
      mockView.props.onOpenWindow?.({ nativeEvent: { targetUrl } } as never);
    expect(openUrl.mock.calls).toEqual([['https://a.example/more']]);
    expect(openSystem).not.toHaveBeenCalled();
  });

  it('reloads on request while mounted', () => {
    const { unmount } = render(<IframeRenderer htmlAttribs={{ src }} passProps={passProps} />, { wrapper });
    EventBus.emit(EventBus.EVENTS.RELOAD_IFRAME);
    unmount();
    EventBus.emit(EventBus.EVENTS.RELOAD_IFRAME);
    expect(mockView.handle.reload).toHaveBeenCalledTimes(1);
  });

  it('pauses its sounds and videos on iOS, and leaves full screen, when another page covers it', () => {
    const listeners: Record<string, () => void> = {};
    const addListener = (event: string, listener: () => void) => {
      listeners[event] = listener;
      return () => {};
    };
    render(
      <NavigationContext value={{ addListener } as never}>
        <FramePage url={src} />
      </NavigationContext>,
      { wrapper },
    );
    const pause = jest.fn();
    const webkitExitFullscreen = jest.fn();
    mockView.handle.injectJavaScript.mockImplementation((script: string) =>
      runInNewContext(script, {
        document: { querySelectorAll: () => [{ pause }, { pause, webkitExitFullscreen }] },
      }),
    );
    act(() => listeners.focus?.());
    expect(pause).not.toHaveBeenCalled();
    act(() => listeners.blur?.());
    expect(pause).toHaveBeenCalledTimes(2);
    expect(webkitExitFullscreen).toHaveBeenCalled();
  });
});
