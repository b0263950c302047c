import { act, createRef } from 'react';
import { AppRegistry } from 'react-native';

import type { WebViewHandle, WebViewProps } from './types';
import { WebView } from './index';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

const ref = createRef<WebViewHandle>();

async function show(props: WebViewProps) {
  const root = document.createElement('div');
  document.body.replaceChildren(root);
  const Page = () => <WebView ref={ref} {...props} />;
  AppRegistry.registerComponent('page', () => Page);
  await act(async () => AppRegistry.runApplication('page', { rootTag: root }));
  const frame = root.querySelector('iframe');
  if (!frame) throw new Error('There is no frame');
  return frame;
}

const say = (source: Window | null, data: unknown) =>
  act(async () => window.dispatchEvent(new MessageEvent('message', { source, data })));

const html = '<!doctype html><html><head><title>Page</title></head><body>text</body></html>';

it('sandboxes inline HTML but lets it post messages', async () => {
  const onMessage = jest.fn();
  const frame = await show({ source: { html }, onMessage });
  expect(frame.getAttribute('sandbox')).toContain('allow-scripts');
  expect(frame.getAttribute('sandbox')).not.toContain('allow-same-origin');
  expect(frame.srcdoc).toMatch(/^<!doctype html><html><head><script>[^]+<\/script><title>/);

  await say(frame.contentWindow, '42');
  await say(window, 'from elsewhere');
  expect(onMessage.mock.calls).toEqual([[{ nativeEvent: { data: '42' } }]]);
});

it('withholds the camera and microphone from a page that is denied them', async () => {
  const source = { uri: 'https://a.example' };
  expect((await show({ source })).getAttribute('allow')).toMatch(/camera; microphone/);
  const denied = await show({ source, mediaCapturePermissionGrantType: 'deny' });
  expect(denied.getAttribute('allow')).not.toMatch(/camera|microphone/);
});

it('follows a link unless it is stopped', async () => {
  const address = 'https://a.example/page';
  const onNavigationStateChange = jest.fn(() => ref.current?.stopLoading());
  const stopped = await show({ source: { html }, onNavigationStateChange });
  await say(stopped.contentWindow, { address });
  expect(onNavigationStateChange).toHaveBeenCalledWith(
    expect.objectContaining({ url: address, loading: true }),
  );
  expect(stopped.srcdoc).toContain('text');

  const free = await show({ source: { html } });
  await say(free.contentWindow, { address });
  expect(document.querySelector('iframe')?.src).toBe(address);
});
