import { configureStore } from '@reduxjs/toolkit';
import { render, screen } from '@testing-library/react-native';
import { DomUtils, parseDocument } from 'htmlparser2';
import { Provider } from 'react-redux';

import { authenticationReducer, INITIAL_STATE } from '#/core/session/authenticationReducer';
import { connectionReducer } from '#/core/store/connection';
import { customizationReducer } from '#/kit/theme/customization';
import { device } from '#/platform/device';
import type { WebViewProps } from '#/platform/webView/types';

import { FramePage } from './FramePage';

const mockWebView = jest.fn((_props: WebViewProps) => null);

jest.mock('#/platform/webView', () => ({ WebView: (props: WebViewProps) => mockWebView(props) }));

const isAndroid = device.system === 'android';
const frontUrl = 'https://campus.example';
const onError = jest.fn();

function show(url: string, isConnected = true) {
  const store = configureStore({
    reducer: {
      authentication: authenticationReducer,
      connection: connectionReducer,
      customization: customizationReducer,
    },
    preloadedState: { authentication: { ...INITIAL_STATE, frontUrl }, connection: { isConnected } },
  });
  render(<FramePage url={url} onError={onError} />, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
}

beforeEach(() => jest.clearAllMocks());

it('gives an embedded page the referrer, but no camera and no prompt', () => {
  const url = `https://a.example/embed?a=1&copy=2"onload="bad()"><script>`;
  show(url.replace('https', 'http'));
  const { source, ...props } = mockWebView.mock.lastCall?.[0] ?? {};
  if (!isAndroid) {
    expect(source).toEqual({ uri: url, headers: { Referer: frontUrl } });
    expect(props).toMatchObject({
      mediaCapturePermissionGrantType: 'deny',
      injectedJavaScriptBeforeContentLoaded: 'window.prompt = () => null;',
      injectedJavaScriptBeforeContentLoadedForMainFrameOnly: false,
    });
    return;
  }
  expect(source).toMatchObject({ baseUrl: frontUrl });
  const page = parseDocument(source && 'html' in source ? source.html : '');
  const [frame, ...others] = DomUtils.findAll(({ name }) => name !== 'meta', page.children);
  expect(others).toEqual([]);
  expect(frame?.attribs).toEqual({
    src: url,
    sandbox: expect.not.stringMatching(/modals|downloads|top-navigation/),
    allow: expect.stringContaining("; camera 'none'; microphone 'none'"),
    style: expect.any(String),
  });
});

it.each([
  ['offline', 'https://a.example/embed', false],
  ['for a URL that is not on the web', 'javascript:bad()', true],
])('shows an error %s, because Android reports none for a frame', (_, url, isConnected) => {
  show(url, isConnected);
  expect(screen.queryAllByText('Error code: -2')).toHaveLength(isAndroid ? 1 : 0);
  expect(onError).toHaveBeenCalledTimes(isAndroid ? 1 : 0);
  expect(mockWebView).toHaveBeenCalledTimes(isAndroid ? 0 : 1);
});
