import { setTimeout } from 'node:timers/promises';

import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { renderNavigator } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';

startTestSandbox();
afterEach(() => jest.restoreAllMocks());

// These routes draw their own header, and iOS has no back key.
it.each([
  ['Training', { trainingId: 101 }],
  ['TrainingPathDetail', { id: 61 }],
  ['Sessions', { trainingId: 103, moduleId: 1032 }],
  ['SessionDetail', { sessionId: 10131 }],
  ['Sprint', { duration: 5 }],
] as const)('%s can be left while the server does not answer', async (name, params) => {
  const { open, currentRoute } = renderNavigator(await startSignedIn());
  jest.spyOn(globalThis, 'fetch').mockImplementation(() => new Promise(() => {}));
  await open(name, params);
  await screen.findByLabelText('Loading...');
  // The button ignores a tap that follows another, here that of the previous test.
  await setTimeout(500);
  await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Back' })));
  expect(currentRoute()?.name).not.toBe(name);
});

it.each([
  ['Training', { trainingId: 101 }, 'Training'],
  ['TrainingPathDetail', { id: 61 }, 'Training path'],
  ['Sprint', { duration: 5 }, 'Sprint'],
  ['SprintResult', undefined, 'Sprint'],
] as const)(
  '%s has a title for screen readers while loading and after a failure',
  async (name, params, title) => {
    const { open } = renderNavigator(await startSignedIn());
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    let fail = () => {};
    const response = new Promise<Response>(
      resolve => (fail = () => resolve(new Response('', { status: 500 }))),
    );
    jest.spyOn(globalThis, 'fetch').mockImplementation(async () => (await response).clone());
    await open(name, params);
    await screen.findByLabelText('Loading...');
    expect(screen.getByRole('heading', { name: title })).toBeTruthy();

    fail();
    await waitFor(() => expect(screen.queryByLabelText('Loading...')).toBeNull());
    expect(screen.getByRole('heading', { name: title })).toBeTruthy();
  },
);
