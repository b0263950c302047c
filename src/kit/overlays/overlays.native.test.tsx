import { act, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { AccessibilityInfo } from 'react-native';
import { Provider } from 'react-redux';

import { i18n } from '#/core/i18n/i18n';
import { CrashReporter } from '#/core/services/CrashReporter';
import { ToastService } from '#/core/services/ToastService';
import { storeConnectionState } from '#/core/store/connection';
import { storeFlag } from '#/core/store/flags';
import { device } from '#/platform/device';
import { network } from '#/platform/network';

import { startStore } from '../../../tests/unit/runningStore';
import { OfflineBanner } from './OfflineBanner';
import { ToastHost } from './ToastHost';

const renderInStore = (element: ReactElement) => {
  const { store } = startStore();
  render(<Provider store={store}>{element}</Provider>);
  return store;
};

afterEach(() => jest.useRealTimers());

it('shows the banner while offline', () => {
  const subscribe = jest.spyOn(network, 'subscribe').mockReturnValue(() => {});
  const note = jest.spyOn(CrashReporter, 'captureConnectionBreadcrumb').mockImplementation();
  const store = renderInStore(<OfflineBanner />);
  const report = (connected: boolean) => act(() => subscribe.mock.calls[0]?.[0](connected));
  const isOnline = () => [store.getState().connection.isConnected, store.getState().offlineQueue.isOnline];

  report(true);
  report(false);
  report(false);
  screen.getByText('No Internet connection');
  expect(isOnline()).toEqual([false, false]);
  report(true);
  expect(screen.toJSON()).toBeNull();
  expect(isOnline()).toEqual([true, true]);
  expect(note.mock.calls).toEqual([[false], [true]]);
});

it('translates the banner of an offline start once the language is known', () => {
  const store = renderInStore(<OfflineBanner />);
  act(() => void store.dispatch(storeConnectionState(false)));
  const locale = jest.replaceProperty(i18n, 'locale', 'de-DE');
  act(() => void store.dispatch(storeFlag('APP_DISPATCH_LOADING', false)));
  screen.getByText(/Internetverbindung/);
  locale.restore();
});

it('shows the latest toast for as long as it takes to read', () => {
  jest.useFakeTimers();
  renderInStore(<ToastHost />);
  const pass = (time: number) => act(() => jest.advanceTimersByTime(time));
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibility');
  act(() => ToastService.showInfo('Saved'));
  pass(1000);
  const sentence = 'No space left. '.repeat(10);
  act(() => ToastService.showError(sentence));
  expect(screen.queryByText('Saved')).toBeNull();
  pass(8500);
  expect(screen.getByText(sentence)).toHaveStyle({ color: '#ee321a' });
  pass(1000);
  expect(screen.toJSON()).toBeNull();
  // Android announces live regions; iOS needs an explicit call.
  expect(announce.mock.calls).toEqual(device.system === 'ios' ? [['Saved'], [sentence]] : []);

  screen.unmount();
  expect(() => ToastService.showInfo('Too late')).not.toThrow();
});
