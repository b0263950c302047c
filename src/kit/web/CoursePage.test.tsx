import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ContextType } from 'react';
import NativeWebView from 'react-native-webview/lib/NativeRNCWebViewModule';

import { LinkService } from '#/core/services/LinkService';
import type { WebViewProps } from '#/platform/webView/types';

import { mockAppState } from '../../../tests/unit/mockAppState';

import { CoursePage } from './CoursePage';

const mockTasks = new Set<unknown>();
jest.mock('#/platform/keepAwake', () => ({
  keepAwake() {
    const task = {};
    mockTasks.add(task);
    return () => mockTasks.delete(task);
  },
}));

let isFocused = true;
const focusListeners = new Set<() => void>();
const navigation = {
  isFocused: () => isFocused,
  addListener(_event: string, listener: () => void) {
    focusListeners.add(listener);
    return () => focusListeners.delete(listener);
  },
} as unknown as ContextType<typeof NavigationContext>;

const course = (props?: Partial<WebViewProps>) => (
  <NavigationContext value={navigation}>
    <CoursePage
      source={{ uri: 'https://a.example' }}
      accessibilityLabel="Course"
      renderLoading={() => <></>}
      {...props}
    />
  </NavigationContext>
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

it('keeps the screen on while it is focused, until ten minutes after the last touch', async () => {
  jest.useFakeTimers();
  const isAwakeAfter = async (minutes: number) => {
    await act(() => jest.advanceTimersByTimeAsync(minutes * 60_000));
    return mockTasks.size > 0;
  };
  const setFocus = (value: boolean) => {
    isFocused = value;
    act(() => focusListeners.forEach(listener => listener()));
  };

  const moveTo = mockAppState();
  const unlock = () => act(() => moveTo('active'));
  const { unmount } = render(course());
  expect(await isAwakeAfter(9)).toBe(true);
  for (const touch of [() => fireEvent(getPage(), 'touchStart'), unlock]) {
    touch();
    expect(await isAwakeAfter(9)).toBe(true);
    expect(await isAwakeAfter(2)).toBe(false);
  }
  unlock();
  expect(await isAwakeAfter(0)).toBe(true);

  setFocus(false);
  expect(await isAwakeAfter(0)).toBe(false);
  setFocus(true);
  expect(await isAwakeAfter(0)).toBe(true);
  unmount();
  expect(await isAwakeAfter(0)).toBe(false);
  jest.useRealTimers();
});
