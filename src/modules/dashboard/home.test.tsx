import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { NavigationService } from '#/core/navigation/NavigationService';
import { fetchProfile, storeLastBotDateChange, updateLastLoginDate } from '#/core/profile/profileActions';
import { storeSubdomain } from '#/core/session/authActions';
import { storeConnectionState } from '#/core/store/connection';
import { storeFlag } from '#/core/store/flags';
import { RefreshControl } from '#/kit/lists/RefreshControl';
import { storeNews } from '#/modules/news/actions';
import { formatTrainingPathItem } from '#/modules/paths';
import { network } from '#/platform/network';

import { DAY, serverDate } from '../../../sandbox/dates';
import { Reply } from '../../../sandbox/http/reply';
import { layOutWindow } from '../../../tests/unit/layOutWindow';
import { renderNavigator } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import {
  loadSections,
  refreshSections,
  storeTrainingPaths,
  storeTrainings,
  storeUpcomingSessions,
} from './actions';
import { FLAGS } from './constants';
import { formatTrainingPaths, formatTrainings, formatUpcomingSessions } from './formatters';
import { shouldDisplayWelcomeMessageSelector } from './selectors';

const sandbox = startTestSandbox();
const isConnected = jest.spyOn(network, 'isConnected');
beforeEach(() => isConnected.mockResolvedValue(true));

const TRAININGS = '/mobiles/getOnGoingtrainings';
const STORED_TRAININGS = formatTrainings([{ trainingId: 1, trainingTitle: 'Stored knots' }]);

const startWithStoredTraining = async (options?: Parameters<typeof startSignedIn>[0]) => {
  const app = await startSignedIn(options);
  app.store.dispatch(storeTrainings(STORED_TRAININGS.list, STORED_TRAININGS.items));
  return app;
};
const openHome = async (running: Awaited<ReturnType<typeof startSignedIn>>) => {
  const app = renderNavigator(running);
  await app.open('Home');
  await screen.findByText('MY TRAININGS');
  return app;
};
const press = async (name: string | RegExp) => fireEvent.press(await screen.findByRole('button', { name }));

it('opens each destination, and refreshes silently on the way back', async () => {
  const { currentRoute, sent } = await openHome(await startSignedIn());
  const destinations = [
    [/Trainings not started/, 'MyTrainings', { initialTabIndex: 0 }],
    [/Evaluations to be completed/, 'PendingEvaluations', undefined],
    ['See more: My trainings', 'MyTrainings', { initialTabIndex: 1 }],
    [/Boot fitting workshop/, 'SessionDetail', { title: 'Boot fitting workshop', sessionId: 10131 }],
    [/Your first season/, 'TrainingPathDetail', { id: 61 }],
    ['Objectives', 'Objectives', undefined],
  ] as const;
  for (const [label, name, params] of destinations) {
    await press(label);
    expect([currentRoute()?.name, currentRoute()?.params]).toEqual([name, params]);
    NavigationService.goBack();
    await waitFor(() => expect(currentRoute()?.name).toBe('Home'));
  }
  await waitFor(() => expect(sent(updateLastLoginDate)).toHaveLength(1 + destinations.length));
  expect(sent({ type: 'DASHBOARD_REFRESHING' })).not.toContainEqual(
    expect.objectContaining({ payload: { value: true } }),
  );
  // It blanks the profile's page, which the learner may have opened meanwhile.
  expect(sent(fetchProfile)).toHaveLength(1);
  expect(screen.queryByRole('button', { name: 'See more: My training paths' })).toBeNull();
  expect(sandbox.control.requests('/home/mobile/getNews')).toHaveLength(1);
  expect(sandbox.control.requests('/customfields/getCustomfieldsForEntity')).toEqual([]);
});

it('shows one spinner for each pull to refresh', async () => {
  const { sent } = await openHome(await startSignedIn());
  const spinner = () => screen.UNSAFE_getByType(RefreshControl).props;
  act(() => spinner().onRefresh());
  // Otherwise the system ends its spinner.
  expect(spinner().refreshing).toBe(true);
  await waitFor(() => expect(spinner().refreshing).toBe(false));
  expect(sent({ type: FLAGS.REFRESHING })).toHaveLength(2);
});

it('keeps a failing section as it was, and loads the others', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  sandbox.control.disturb({
    path: '/mobiles/getOnGoingtrainings',
    reply: new Reply('{}', 'application/json'),
  });
  sandbox.control.disturb({ path: '/home/mobile/getNews', drop: true });
  const { toasts } = await openHome(await startWithStoredTraining());
  for (const text of ['Stored knots', 'Boot fitting workshop', 'Your first season'])
    await screen.findByText(text);
  expect(warn).toHaveBeenCalledWith('Error in loadTrainings', expect.anything());
  expect(toasts).toEqual([]);
  warn.mockRestore();
});

it("keeps the learner's own quick links after a blank response", async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const { store } = await startSignedIn();
  store.dispatch(storeSubdomain('kermoor'));
  const fields = [{ customfieldLabel: 'Lien_Absences', userChoice: 'https://example.com/absences' }];
  for (const body of [JSON.stringify(fields), '{}']) {
    const reply = new Reply(body, 'application/json');
    sandbox.control.disturb({ path: '/customfields/getCustomfieldsForEntity', reply });
  }
  const ownLink = { name: 'Absences', url: 'https://example.com/absences' };
  store.dispatch(refreshSections(true));
  await waitFor(() => expect(store.getState().dashboard.quickLinks).toContainEqual(ownLink));

  store.dispatch(refreshSections(true));
  await waitFor(() => expect(warn).toHaveBeenCalledWith('Error in quickLinks', expect.anything()));
  expect(store.getState().dashboard.quickLinks).toContainEqual(ownLink);
  warn.mockRestore();
});

it('does not undo progress with a late response to an earlier load', async () => {
  const { store, run } = await startSignedIn();
  const trainings = () => store.getState().dashboard.trainings;
  const release = sandbox.control.hold({ path: TRAININGS, isProcessed: true });
  store.dispatch(loadSections());
  await waitFor(() => expect(sandbox.control.requests(TRAININGS)).toHaveLength(1));
  const state = { state: 'success', date: '2026-03-02 09:00:00' };
  await run(() => api.post('/userstepstates/UniqueUSS/10202', state)).result;
  store.dispatch(refreshSections(true));
  await waitFor(() => expect(trainings().list).not.toEqual([]));
  const { items } = trainings();

  release();
  await waitFor(() => expect(store.getState().flags.DASHBOARD_LOADING).toBe(false));
  expect(trainings().items).toEqual(items);
});

it('shows what is stored when offline, without a request', async () => {
  const app = await startWithStoredTraining();
  app.store.dispatch(storeConnectionState(false));
  isConnected.mockResolvedValue(false);
  await openHome(app);
  screen.getByText('Stored knots');
  expect([...sandbox.control.requests('/home'), ...sandbox.control.requests('/paths')]).toEqual([]);
});

it('does not take a lost connection for a lack of trainings, and loads when it returns', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const app = await startSignedIn({ username: 'newcomer' });
  const release = sandbox.control.hold({ path: '/sessions/getUserUpcomingSessions', drop: true });
  const { open } = renderNavigator(app);
  await open('Home');
  await waitFor(() => expect(sandbox.control.requests('/sessions/getUserUpcomingSessions')).toHaveLength(1));
  app.store.dispatch(storeConnectionState(false));
  release();
  await screen.findByText('No Internet connection');
  expect(sandbox.control.requests(TRAININGS)).toEqual([]);

  sandbox.control.disturb({ path: TRAININGS, drop: true });
  app.store.dispatch(storeConnectionState(true));
  await press('Retry');
  await screen.findByText(/not registered for any training/);
});

it('tells a learner without trainings so, even if the server refuses the other sections', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const reply = new Reply('{}', 'application/json', 403);
  for (const path of ['/sessions/getUserUpcomingSessions', '/paths/getMyPathtrainings'])
    sandbox.control.disturb({ path, reply });
  await renderNavigator(await startSignedIn({ username: 'newcomer' })).open('Home');
  await screen.findByText(/not registered for any training/);
});

it('shows a new training when an empty page is pulled, and knows that it was finished', async () => {
  const { open, run, store } = renderNavigator(await startSignedIn({ username: 'newcomer' }));
  await open('Home');
  await screen.findByText(/not registered for any training/);
  const finishStep = (id: number) =>
    api.post(`/userstepstates/UniqueUSS/${id}`, { state: 'success', date: '2026-03-02 09:00:00' });
  const statistics = () => store.getState().profile.statistics;
  await run(() => api.get('/trainings/Quillstore/quillstoreSubscription/2001', { by: 'user' })).result;
  await run(() => finishStep(200101)).result;
  act(() => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
  await press(/Layering for cold weather/);
  await waitFor(() => expect(statistics()?.nbOnGoingTrainings).toBe(1));

  for (const id of [200102, 200103]) await run(() => finishStep(id)).result;
  // Until the profile arrives, the training counts as ongoing.
  const release = sandbox.control.hold({ path: '/mobiles/getUserProfile' });
  act(() => NavigationService.goBack());
  await screen.findByText('No training');
  release();
  await waitFor(() => expect(statistics()?.nbCompletedTrainings).toBe(1));
  screen.getByText('No training');
});

it('shows the button of an empty page below the news without scrolling on small phones', async () => {
  await renderNavigator(await startSignedIn({ username: 'newcomer' })).open('Home');
  await screen.findByRole('button', { name: 'Browse the catalog' });
  const find = await layOutWindow(320, 568);
  const [page] = find(({ type }) => type === 'RCTScrollView');
  const [button] = find(({ props }) => props.accessibilityLabel === 'Browse the catalog');
  expect(button!.bottom).toBeLessThanOrEqual(page!.bottom);
});

it('does not wait for a request from before the connection was lost', async () => {
  const app = await startSignedIn({ username: 'newcomer' });
  const release = sandbox.control.hold({ path: TRAININGS });
  await renderNavigator(app).open('Home');
  await waitFor(() => expect(sandbox.control.requests(TRAININGS)).toHaveLength(1));
  await act(async () => app.store.dispatch(storeConnectionState(false)));
  app.store.dispatch(storeConnectionState(true));
  await screen.findByText(/not registered for any training/);
  release();
});

it('shows stored sections, but not the statistics alone, after five seconds of loading', async () => {
  // Without sagas, nothing ends the loading.
  const app = await startWithStoredTraining({ watchers: [] });
  app.store.dispatch(storeNews([{ title: 'Stored news', image: '' }]));
  jest.useFakeTimers();
  await renderNavigator(app).open('Home');
  act(() => jest.advanceTimersByTime(4900));
  expect(screen.queryByText('Stored knots')).toBeNull();
  act(() => jest.advanceTimersByTime(200));
  ['Stored news', 'Stored knots'].forEach(text => screen.getByText(text));
  expect(screen.UNSAFE_getByType(RefreshControl).props.refreshing).toBe(false);

  act(() => void app.store.dispatch(storeTrainings([], {})));
  expect(screen.queryByText('Trainings not started')).toBeNull();
  // Only the news still loads.
  act(() => void app.store.dispatch(storeFlag(FLAGS.LOADING, false)));
  expect(screen.getByText('Trainings not started')).toBeTruthy();
  jest.useRealTimers();
});

it('keeps the loader while the news may be all there is to show', async () => {
  const app = await startSignedIn({ username: 'newcomer', watchers: [] });
  app.store.dispatch(storeFlag(FLAGS.LOADING, false));
  for (const storeSection of [storeUpcomingSessions, storeTrainings, storeTrainingPaths])
    app.store.dispatch(storeSection([], {}));
  jest.useFakeTimers();
  await renderNavigator(app).open('Home');
  act(() => jest.advanceTimersByTime(6000));
  expect(screen.queryByText(/not registered for any training/)).toBeNull();
  act(() => void app.store.dispatch(storeNews([{ title: 'Stored news', image: '' }])));
  screen.getByText(/not registered for any training/);
  jest.useRealTimers();
});

it('opens the list of paths on a tab that has some', async () => {
  const app = await startWithStoredTraining();
  app.store.dispatch(storeConnectionState(false));
  const { currentRoute } = await openHome(app);
  for (const [progresses, initialTabIndex] of [
    [[0, 0, 0, 100, 100], 0],
    [[0, 50, 0, 100, 100], 1],
    [[100, 100, 100, 100, 100], 2],
  ] as const) {
    const paths = progresses.map((progress, id) => [
      id + 1,
      formatTrainingPathItem({ id, name: `Path ${initialTabIndex}`, progress }),
    ]);
    app.store.dispatch(storeTrainingPaths([1, 2, 3, 4, 5], Object.fromEntries(paths)));
    await waitFor(() => expect(screen.getAllByText(`Path ${initialTabIndex}`)).toHaveLength(5));
    await press('See more: My training paths');
    expect(currentRoute()).toMatchObject({ name: 'MyTrainingPaths', params: { initialTabIndex } });
    NavigationService.goBack();
  }
});

it("hides the coach's welcome for twenty days", async () => {
  const { store } = await startWithStoredTraining();
  const isShownAfter = (days: number) => {
    const date = new Date(Date.now() - days * DAY);
    store.dispatch(storeLastBotDateChange(serverDate(date.getTime() - date.getTimezoneOffset() * 60_000)));
    return shouldDisplayWelcomeMessageSelector(store.getState());
  };
  expect([isShownAfter(18), isShownAfter(21)]).toEqual([false, true]);
});

it('orders paths by id, and picks the place of a session', () => {
  const pathtrainings = JSON.parse('{ "12": { "id": "12" }, "5": { "id": "5" }, "9": { "id": "9" } }');
  expect(formatTrainingPaths({ pathtrainings }).list).toEqual([5, 9, 12]);
  expect(formatTrainingPaths({}).list).toEqual([]);

  const { list, items } = formatUpcomingSessions([
    { sessionId: '17', sessionLocation: 'Leeds', sessionRoom: 'A' },
    { sessionId: 3, sessionLocation: '', sessionRoom: ' A ' },
    { sessionId: 4, sessionLocation: ' ', sessionRoom: 'A' },
  ]);
  expect(list.map(id => items[id]?.sessionPlace)).toEqual(['Leeds', 'A', null]);
});
