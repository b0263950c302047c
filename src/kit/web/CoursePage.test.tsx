import { fireEvent, render, screen } from '@testing-library/react-native';
import NativeWebView from 'react-native-webview/lib/NativeRNCWebViewModule';

import { LinkService } from '#/core/services/LinkService';
import type { WebViewProps } from '#/platform/webView/types';

import { CoursePage } from './CoursePage';

const course = (props?: Partial<WebViewProps>) => (
  <CoursePage
    source={{ uri: 'https://a.example' }}
    accessibilityLabel="Course"
    renderLoading={() => <></>}
    {...props}
  />
);
const getPage = () => screen.getByLabelText('Course');

it('keeps its page for links to other apps and for new windows, and opens only mail, phone and the web', () => {
  const openUrl = jest.spyOn(LinkService, 'openUrl').mockReturnValue();
  const refuse = jest.fn(() => false);
  const mayLoad = (url: string) => {
    fireEvent(getPage(), 'shouldStartLoadWithRequest', { nativeEvent: { url, lockIdentifier: 1 } });
    return jest.mocked(NativeWebView.shouldStartLoadWithLockIdentifier).mock.lastCall?.[0];
  };
  const openWindow = (targetUrl: string) =>
    fireEvent(getPage(), 'openWindow', { nativeEvent: { targetUrl } });
  const appLinks = ['mailto:ann@learn.test?subject=Boots', 'tel:+4612', 'SMS:12'];
  const otherApps = ['market://details?id=1', 'Intent://x#Intent;end', 'meeting:1'];

  const { rerender } = render(course());
  expect(appLinks.map(mayLoad)).toEqual([false, false, false]);
  expect(openUrl.mock.calls.flat()).toEqual(appLinks);
  expect(otherApps.map(mayLoad)).toEqual([false, false, false]);
  expect(openUrl).toHaveBeenCalledTimes(3);
  expect(['https://a.example/tel:1', 'BLOB:1', 'about:srcdoc'].map(mayLoad)).toEqual([true, true, true]);

  openUrl.mockClear();
  for (const url of [...appLinks, ...otherApps, 'about:blank', 'https://b.example']) openWindow(url);
  expect(openUrl.mock.calls.flat()).toEqual([...appLinks, 'https://b.example']);
  // Otherwise iOS loads the window's URL in place of the page.
  expect(getPage().props.hasOnOpenWindowEvent).toBe(true);

  rerender(course({ onShouldStartLoadWithRequest: refuse }));
  expect([mayLoad('tel:12'), mayLoad('https://a.example')]).toEqual([false, false]);
  expect(refuse).toHaveBeenCalledTimes(1);
});
