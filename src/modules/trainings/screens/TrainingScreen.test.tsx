import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import * as statusBadge from '#/kit/feedback/StatusBadge';
import {
  downloadSessions,
  downloadStep,
  initResults,
  refreshTraining,
  refreshTrainingsOnBackground,
  storeSteps,
} from '#/modules/learning';

import { trainingsSagas } from '..';
import { Reply } from '../../../../sandbox/http/reply';
import { renderNavigator, renderScreen } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { FLAGS } from '../constants';

const sandbox = startTestSandbox();
afterEach(() => jest.restoreAllMocks());

const find = (text: string) => screen.findByText(text, {}, { timeout: 10000 });
const pressTab = (name: string) => act(async () => fireEvent.press(screen.getByRole('tab', { name })));

it('forces the results only on their first showing, and logs each selected tab', async () => {
  const logEvent = jest.spyOn(Analytics, 'logEvent');
  const { sent } = await renderScreen('Training', { trainingId: 101 });
  await find('Description');
  for (const tab of ['Results', 'Steps', 'Results', 'Information']) await pressTab(tab);

  expect(sent(initResults)).toEqual([initResults(101, true), initResults(101, false)]);
  expect(logEvent.mock.calls.filter(([name]) => name.startsWith('View'))).toEqual(
    ['Ranking', 'Steps', 'Ranking', 'Info'].map(tab => [`ViewTraining${tab}`, { trainingId: 101 }]),
  );
});

describe('"Keep learning"', () => {
  const path = '/trainings/getTrainingNextElement';
  const getButton = () => screen.getByRole('button', { name: 'Keep learning' });
  const untilRequested = (count: number) =>
    waitFor(() => expect(sandbox.control.requests(path)).toHaveLength(count));

  const start = async () => {
    const app = await renderScreen('Training', { trainingId: 101 });
    await find('Description');
    expect(getButton()).not.toBeBusy();
    const release = sandbox.control.hold({ path });
    fireEvent.press(getButton());
    await waitFor(() => expect(getButton()).toBeBusy());
    await untilRequested(1);
    return { ...app, release };
  };

  it('opens the next element once, whichever tap is answered first', async () => {
    const { currentRoute, release } = await start();
    const navigate = jest.spyOn(NavigationService, 'navigate');
    fireEvent.press(getButton());
    await waitFor(() => expect(currentRoute()?.name).toBe('Step'));
    await act(async () => NavigationService.goBack());
    expect(getButton()).not.toBeBusy();

    release();
    fireEvent.press(getButton());
    await waitFor(() => expect(currentRoute()?.name).toBe('Step'));
    expect(navigate).toHaveBeenCalledTimes(2);
  });

  it('opens nothing once the learner has left the training, even if they have come back', async () => {
    const { currentRoute, release, run, store } = await start();
    await act(async () => NavigationService.navigate('Terms'));
    await waitFor(() => expect(store.getState().flags[FLAGS.nextElementLoading]).toBe(false));
    await act(async () => NavigationService.goBack());
    release();
    // A round trip, in which the held response could arrive.
    await act(() => run(() => api.get('/objectives/getMyLevels')).result);
    expect(currentRoute()?.name).toBe('Training');
  });

  it('shows a toast if a request fails, and still waits for that of another tap', async () => {
    jest.spyOn(console, 'warn').mockImplementation();
    const { currentRoute, release, toasts } = await start();
    sandbox.control.disturb({ path, drop: true });
    fireEvent.press(getButton());
    await waitFor(() => expect(toasts).toEqual(['Something went wrong, please try again later']));
    expect(getButton()).toBeBusy();
    release();
    await waitFor(() => expect(currentRoute()?.name).toBe('Step'));
  });
});

it('refreshes the lists and the training on a return, and starts over for another training', async () => {
  const { open, sent } = await renderScreen('Training', { trainingId: 101 });
  await find('Description');
  await open('Terms');
  expect(sent(refreshTrainingsOnBackground)).toHaveLength(0);
  await act(async () => NavigationService.goBack());
  expect(sent(refreshTrainingsOnBackground)).toHaveLength(1);
  expect(sent(refreshTraining)).toEqual([refreshTraining(101, { silent: true })]);

  await open('Training', { trainingId: 106, trainingProgress: 100 });
  await find('Fire safety');
  await find('Time spent');
});

it('asks for downloads, and renders only the row of a step that changed', async () => {
  const badge = jest.spyOn(statusBadge, 'StatusBadge');
  const { open, sent, store } = renderNavigator(await startSignedIn({ watchers: trainingsSagas }));
  await open('Training', { trainingId: 101, trainingProgress: 50 });
  await find('Show classroom sessions');
  expect(screen.getAllByText('Completed')).toHaveLength(3);

  fireEvent.press(screen.getByRole('button', { name: 'Download: Lacing away heel lift' }));
  fireEvent.press(screen.getByRole('button', { name: 'Download: Boot fitting workshop' }));
  expect([...sent(downloadStep), ...sent(downloadSessions)]).toEqual([
    downloadStep(101, 10104, 'text'),
    downloadSessions(101, 1013),
  ]);

  badge.mockClear();
  await act(async () => store.dispatch(storeSteps({ 10105: { status: 'failed', score: 0 } })));
  await find('Score 0%');
  expect(badge).toHaveBeenCalledTimes(1);
});

it('skips a null row of the group ranking', async () => {
  const body = { results: {}, ranking: { ranking: [null, { groupId: 1, groupName: 'Leeds' }] } };
  const reply = new Reply(JSON.stringify(body), 'application/json');
  sandbox.control.disturb({ path: '/trainings/mobile/getTrainingSubscriptionResults', reply });
  await renderScreen('Training', { trainingId: 101 });
  await find('Description');
  await pressTab('Results');
  await pressTab('Group ranking');
  expect(await find('Leeds')).toBeTruthy();
});
