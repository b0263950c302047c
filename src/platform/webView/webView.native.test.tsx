import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';

import { appState } from '#/platform/appState';
import type { ApplicationState } from '#/platform/appState/types';

import { WebView } from './index';

it('keeps the URL of a page that fails to load out of the log', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const url = 'https://learn.example/Mobile/scorm/1/2?token=SECRET';
  render(<WebView testID="page" source={{ uri: url }} />);
  fireEvent(screen.getByTestId('page'), 'loadingError', {
    nativeEvent: { url, code: -1009, description: 'Offline' },
    persist: () => {},
    isDefaultPrevented: () => true,
  });
  expect(warn.mock.calls).toEqual([['A page could not be loaded', -1009, 'Offline']]);
  warn.mockRestore();
});

describe('a page whose process has ended', () => {
  const end = Platform.select({ ios: 'contentProcessDidTerminate', default: 'renderProcessGone' });
  const getView = () => screen.getByTestId('page');
  const endProcess = () => fireEvent(getView(), end, { nativeEvent: {} });

  let state: ApplicationState;
  const listeners = new Set<(state: ApplicationState) => void>();
  const moveTo = (next: ApplicationState) => {
    state = next;
    act(() => listeners.forEach(listener => listener(next)));
  };

  beforeEach(() => {
    state = 'active';
    jest.spyOn(appState, 'current').mockImplementation(() => state);
    jest.spyOn(appState, 'subscribe').mockImplementation(listener => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    });
    jest.useFakeTimers();
  });
  afterEach(() => jest.useRealTimers());

  it('loads again in a new view, but not twice within 30 seconds', () => {
    render(<WebView testID="page" source={{ html: '<p>text' }} />);
    const first = getView();
    endProcess();
    const second = getView();
    expect(second).not.toBe(first);

    jest.advanceTimersByTime(29_000);
    endProcess();
    expect(getView()).toBe(second);
    jest.advanceTimersByTime(31_000);
    endProcess();
    expect(getView()).not.toBe(second);
  });

  it('waits for the foreground, and does not count ends in the background', () => {
    render(<WebView testID="page" source={{ html: '<p>text' }} />);
    for (let visit = 0; visit < 3; visit += 1) {
      const old = getView();
      moveTo('background');
      endProcess();
      moveTo('inactive');
      expect(getView()).toBe(old);
      moveTo('active');
      const next = getView();
      expect(next).not.toBe(old);
      moveTo('inactive');
      moveTo('active');
      expect(getView()).toBe(next);
    }
  });
});
