import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';

import { logOut } from '#/core/session/authActions';
import { getStore } from '#/core/store/store';
import { App } from '#/root/app/App';

import { startTestSandbox } from '../../../tests/unit/sandbox';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

const platform = startTestSandbox();

// The app also updates asynchronously between the test's steps, outside `act`.
beforeAll(() => Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false }));

const WAIT = { timeout: 15_000 };

const type = async (placeholder: string, text: string) =>
  fireEvent.changeText(await screen.findByPlaceholderText(placeholder, {}, WAIT), text);
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }, WAIT));

it('signs a learner in and out again', async () => {
  render(<App />);
  fireEvent.changeText(await screen.findByLabelText('What is your platform URL?', {}, WAIT), 'mellby');
  await press('Confirm');
  await type('Login', 'twofactor ');
  await type('Password', 'Welcome-2026');
  await type('2FA code', '246 810');
  await press('Log in');
  await screen.findAllByLabelText('My activity', {}, WAIT);
  await screen.findByText('Returns, repairs and complaints', {}, WAIT);
  // Once for the sign-in, once for the home screen.
  await waitFor(() => expect(platform.control.requests('/mobiles/getUserProfile')).toHaveLength(2));

  getStore()?.dispatch(logOut());
  await screen.findByText('What is your platform URL?', {}, WAIT);
  await waitFor(() => expect(JSON.stringify(getStore()?.getState())).not.toContain('Whitcombe'));
}, 60_000);

it('reuses its store when the system remounts it', async () => {
  const store = getStore();
  render(<App />);
  await screen.findByText('What is your platform URL?', {}, WAIT);
  expect(getStore()).toBe(store);
}, 30_000);
