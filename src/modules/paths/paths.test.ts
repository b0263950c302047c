import { act, screen, waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { NavigationService } from '#/core/navigation/NavigationService';
import { storeConnectionState } from '#/core/store/connection';

import { Reply } from '../../../sandbox/http/reply';
import { renderNavigator, renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import { fetchPath, fetchPaths, loadMorePaths, storePaths, storeSelectedFilters } from './actions';
import { formatTraining, formatTrainingPaths } from './formatters';
import { pathsSaga } from './sagas';
import { pathsGenerator } from './selectors';

const sandbox = startTestSandbox();
beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());

const DETAIL = '/paths/getMyPathtrainings';
const LIST = '/paths/getMyPathtrainingsCursorPagination';

const start = async () => {
  const { store } = await startSignedIn({ username: 'veteran', watchers: pathsSaga });
  return {
    store,
    titles: () => pathsGenerator('ongoing')(store.getState()).map(({ title }) => title),
    flag: (name: string) => store.getState().flags[`paths/ongoing_paths/PATHS_${name}`],
  };
};

it('pages to the end, also when load-more is asked twice', async () => {
  const { store, titles, flag } = await start();
  store.dispatch(fetchPaths('ongoing'));
  await waitFor(() => expect(flag('LOADING')).toBe(false));
  expect(titles()).toHaveLength(20);

  store.dispatch(loadMorePaths('ongoing'));
  store.dispatch(loadMorePaths('ongoing'));

  await waitFor(() => expect(flag('IS_LOADING_MORE')).toBe(false));
  expect(titles()).toHaveLength(32);
  expect(flag('HAS_LOADED_ALL')).toBe(true);
  expect(sandbox.control.requests(LIST)).toHaveLength(2);
});

it('keeps the new search when an older response arrives late', async () => {
  const { store, titles } = await start();
  const release = sandbox.control.hold({ path: LIST });
  store.dispatch(fetchPaths('ongoing'));
  await waitFor(() => expect(sandbox.control.requests(LIST)).toHaveLength(1));

  store.dispatch(storeSelectedFilters({ search: 'expert: tarp', type: 'elearning' }));
  store.dispatch(fetchPaths('ongoing'));

  await waitFor(() => expect(sandbox.control.requests(LIST)[1]?.status).toBe(200));
  release();
  await waitFor(() => expect(sandbox.control.requests(LIST).map(({ status }) => status)).toEqual([200, 200]));
  await waitFor(() => expect(titles()).toEqual(['Range expert: tarps']));
});

const completeStep = (stepId: number) =>
  api.post(`/userstepstates/UniqueUSS/${stepId}`, { state: 'success', date: '2026-03-02 09:00:00' });

it.each([
  { late: 'list', path: LIST, first: fetchPaths('ongoing'), second: fetchPath(62) },
  { late: 'single path', path: DETAIL, first: fetchPath(62), second: fetchPaths('ongoing') },
])('keeps newer progress when a $late arrives late', async ({ path, first, second }) => {
  const { store, run } = await startSignedIn({ watchers: pathsSaga });
  const progress = () => store.getState().paths.items[62]?.trainingPathProgress;
  const loadingFlags = () =>
    Object.entries(store.getState().flags).filter(([name, isSet]) => isSet && name.endsWith('_LOADING'));
  const release = sandbox.control.hold({ path, isProcessed: true });
  store.dispatch(first);
  await waitFor(() => expect(sandbox.control.requests(path)).toHaveLength(1));
  await run(() => completeStep(10901)).result;
  store.dispatch(second);
  await waitFor(() => expect(progress()).toBe(23));

  expect(loadingFlags()).toHaveLength(1);
  release();
  await waitFor(() => expect(loadingFlags()).toEqual([]));
  expect(progress()).toBe(23);
});

it('refreshes an open path and its card quietly, on a return and when it is opened again', async () => {
  const { open, run, toasts } = await renderScreen('MyTrainingPaths');
  const complete = (stepId: number) => run(() => completeStep(stepId)).result;
  const showsProgress = (progress: number) => screen.findByLabelText(`Progress: ${progress}%`);
  await showsProgress(16);
  await open('TrainingPathDetail', { id: 62 });
  await showsProgress(0);

  await open('Training', { trainingId: 109 });
  await complete(10901);
  await act(async () => NavigationService.goBack());
  expect(screen.getByText('Climbing specialist')).toBeTruthy();
  await showsProgress(14);

  await act(async () => NavigationService.goBack());
  expect(screen.getByText('MY TRAINING PATHS')).toBeTruthy();
  await showsProgress(23);
  await complete(10902);
  sandbox.control.disturb({ path: DETAIL, reply: new Reply('{}', 'application/json') });
  await open('TrainingPathDetail', { id: 62 });
  await waitFor(() => expect(console.warn).toHaveBeenCalled());
  await showsProgress(14);
  expect(toasts).toEqual([]);
});

it("shows Home's copy of a path offline", async () => {
  const { open, store } = await renderScreen('Main');
  await waitFor(() => expect(store.getState().dashboard.trainingPaths.list).toContain(61));
  act(() => void store.dispatch(storeConnectionState(false)));
  await open('TrainingPathDetail', { id: 61 });
  expect(screen.getByText('Fire safety')).toBeTruthy();
});

it('fetches a path that is not stored once there is a connection', async () => {
  const app = await startSignedIn();
  app.store.dispatch(storeConnectionState(false));
  const { open } = renderNavigator(app);
  await open('TrainingPathDetail', { id: 61 });
  expect(screen.getByText('No Internet connection')).toBeTruthy();

  act(() => void app.store.dispatch(storeConnectionState(true)));
  await screen.findByText('Fire safety');
  await open('TrainingPathDetail', { id: 999 });
  await screen.findByText(/You do not have access/);
});

it('keeps a reopened path when one that was left answers late', async () => {
  const { open, store } = await renderScreen('TrainingPathDetail', { id: 62 });
  await screen.findByText('Climbing specialist');
  await act(async () => NavigationService.goBack());
  sandbox.control.disturb({ path: '/paths/getMyPathtrainings', delay: 1000 });
  await open('TrainingPathDetail', { id: 61 });
  await act(async () => NavigationService.goBack());
  await open('TrainingPathDetail', { id: 62 });

  await waitFor(() => expect(store.getState().flags['paths/PATH_DETAIL_61_LOADING']).toBe(false));
  expect(screen.getByText('Climbing specialist')).toBeTruthy();
});

it('reports errors offline without a request', async () => {
  const { store, flag } = await start();
  store.dispatch(storeConnectionState(false));
  store.dispatch(fetchPaths('ongoing'));
  store.dispatch(loadMorePaths('ongoing'));

  expect([flag('ERROR'), flag('LOADING_MORE_ERROR')]).toEqual([true, true]);
  expect(sandbox.control.requests('/paths')).toEqual([]);
});

it('shows a repeated path once, without the trainings it lost', async () => {
  const { store } = await start();
  for (const trainings of [[{ trainingId: 1 }, { trainingId: 2 }], [{ trainingId: 3 }], undefined, null]) {
    const data = [{ id: '7', trainings }];
    const page = formatTrainingPaths({ metadata: {}, data });
    store.dispatch(storePaths({ ...page, progress: 'ongoing', isInitialFetch: false }));
  }

  expect(pathsGenerator('ongoing')(store.getState())).toMatchObject([{ id: 7, trainings: [{ id: 3 }] }]);
});

it('reads a progress of 0 as present, and a page without metadata as empty', () => {
  const training = { trainingId: 1, trainingsubscriptionProgress: 50 };
  expect(formatTraining(training).trainingProgress).toBe(50);
  expect(formatTraining({ ...training, trainingProgress: 0 }).trainingProgress).toBe(0);
  expect(formatTrainingPaths({ data: [{ id: 1 }] })).toMatchObject({ list: [], nextCursor: '' });
});
