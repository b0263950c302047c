/*
 * Drives the countdown with fake timers and a replaced app state subscription, so that minutes and
 * pauses pass at once.
 */
import { act, screen } from '@testing-library/react-native';

import { appState } from '#/platform/appState';
import type { ApplicationState } from '#/platform/appState/types';

import { show } from '../../../tests/unit/show';
import { TimerCountdown } from './TimerCountdown';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const wait = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));

it('counts foreground time only and reports its end once', () => {
  const listeners = new Set<(state: ApplicationState) => void>();
  jest.spyOn(appState, 'subscribe').mockImplementation(listener => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  });
  // Time also advances between the two state changes, so a countdown that kept ticking in the
  // background would show it.
  const pause = (seconds: number) => {
    listeners.forEach(listener => listener('background'));
    wait(seconds);
    listeners.forEach(listener => listener('active'));
  };
  const onTimeElapsed = jest.fn();
  show(<TimerCountdown seconds={65} onTimeElapsed={onTimeElapsed} />);

  // Three ticks take 65 to 62, which is 01:02. The 600 seconds in the background must not count.
  wait(3);
  pause(600);
  expect(screen.getByText('01:02')).toBeOnTheScreen();
  // After 62 more ticks the display is at zero, and the next one reports the end. The later pause
  // would restart the interval and report again if the timer were still subscribed.
  wait(70);
  pause(1);
  wait(5);
  expect(screen.getByText('00:00')).toBeOnTheScreen();
  expect(onTimeElapsed).toHaveBeenCalledTimes(1);
});

it.each([
  [3600, '01:00:00'],
  [-20, '00:00'],
])('shows %d seconds as %s', (seconds, text) => {
  show(<TimerCountdown seconds={seconds} />);
  expect(screen.getByText(text)).toBeOnTheScreen();
});
