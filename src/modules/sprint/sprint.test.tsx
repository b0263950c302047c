import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { Reply } from '../../../sandbox/http/reply';
import { renderNavigator, renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';

const sandbox = startTestSandbox();

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));

const startSprint = async () => {
  const app = await renderScreen('Sprint', { duration: 5 });
  await press("Let's go!");
  return app;
};

it('offers a way back from a sprint without steps', async () => {
  const { open, currentRoute } = renderNavigator(await startSignedIn({ username: 'newcomer' }));
  await open('Sprint', { duration: 5 });
  await screen.findByText(/you cannot use sprint/);
  await press('Back');
  expect(currentRoute()?.name).not.toBe('Sprint');
});

it.each([
  ['succeeds', {}, /Twelve kilos/, true],
  ['fails', { drop: true }, /Something went wrong/, undefined],
])(
  'tracks a step launched during its fetch only if that %s',
  async (_outcome, disturbance, text, isTracking) => {
    jest.spyOn(console, 'warn').mockImplementation();
    const release = sandbox.control.hold({ path: '/step_text', ...disturbance });
    const { store } = await startSprint();
    await press('Let’s go!');
    expect(store.getState().flags.IS_STEP_TRACKING).toBeUndefined();

    release();
    await screen.findByText(text);
    expect(store.getState().flags.IS_STEP_TRACKING).toBe(isTracking);
    expect(store.getState().sprint.items[10801]?.completed).toBe(true);
  },
);

it('saves the time of every visit, the last one included, retries with the same body, and saves once', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  let now = performance.now();
  jest.spyOn(performance, 'now').mockImplementation(() => now);
  const { store, open } = await startSprint();
  const spend = async (seconds: number, button: string) => {
    await waitFor(() => expect(store.getState().flags.STEP_LOADING).toBe(false));
    now += seconds * 1000;
    await press(button);
  };
  await press('Let’s go!');
  await spend(20, 'See more');
  await spend(10, 'Close');
  expect(await screen.findByText('04:30')).toBeOnTheScreen();
  await spend(5, 'Next');
  await spend(7, 'Previous');
  await screen.findByText('Step 1/3');
  await spend(1, 'Next');
  await spend(1, 'Next');
  sandbox.control.disturb({ path: '/sprints/saveSprint', reply: new Reply('{}', 'application/json') });
  await spend(3681, 'Finish');
  await press('Retry');

  await screen.findByText('01:02:05');
  expect(screen.getByText('1/3')).toBeOnTheScreen();
  const saves = sandbox.control.requests('/sprints/saveSprint');
  const [first, second] = saves;
  expect(second?.body).toEqual(first?.body);

  await press("Thanks, let's keep going!");
  await open('SprintResult', undefined);
  await screen.findByText('01:02:05');
  expect(sandbox.control.requests('/sprints/saveSprint')).toHaveLength(saves.length);
});
