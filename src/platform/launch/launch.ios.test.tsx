import { act, render, screen } from '@testing-library/react-native';
import { AppRegistry, Text } from 'react-native';

import { appState } from '#/platform/appState';
import type { LaunchProperties } from './types';
import { launch } from './index';

// Like the real package in development, registers a fallback as "main" when it first loads.
jest.mock('expo', () => {
  const { AppRegistry: registry } = jest.requireActual('react-native');
  registry.registerComponent('main', () => () => null);
  return {};
});

const Root = ({ isHeadless }: LaunchProperties) => (isHeadless ? null : <Text>Welcome</Text>);

it('renders nothing after a background launch until the app is foregrounded', () => {
  const register = jest.spyOn(AppRegistry, 'registerComponent');
  const current = jest.spyOn(appState, 'current').mockReturnValue('background');
  const subscribe = jest.spyOn(appState, 'subscribe');
  const moveTo = (state: ReturnType<typeof appState.current>) => {
    current.mockReturnValue(state);
    act(() => subscribe.mock.calls.forEach(([listener]) => listener(state)));
  };

  launch('orvanta', Root);
  const Launched = register.mock.calls[0]?.[1]();
  if (!Launched) throw new Error('Nothing is registered');
  render(<Launched />);
  expect(screen.queryByText('Welcome')).toBeNull();
  moveTo('inactive');
  screen.getByText('Welcome');
  moveTo('background');
  screen.getByText('Welcome');
});

it('stays registered when another module imports expo later', () => {
  launch('orvanta', Root);
  const registered = AppRegistry.getRunnable('main');
  jest.requireMock('expo');
  expect(AppRegistry.getRunnable('main')).toBe(registered);
});
