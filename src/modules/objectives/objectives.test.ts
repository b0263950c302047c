import { act, screen, waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { NavigationService } from '#/core/navigation/NavigationService';
import { storeConnectionState } from '#/core/store/connection';
import { storeFlag } from '#/core/store/flags';
import { storeRestored } from '#/core/store/persistence';
import { storeCustomizations } from '#/kit/theme/customization';

import { finishTraining } from '../../../tests/unit/finishTraining';
import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import {
  clearSelectedFilters,
  redirectUserToPerimeter,
  storeLevelsData,
  storeSelectedFilters,
  tabActions,
  toggleObjectiveDetails,
} from './actions';
import { getCaption, getFill } from './components/levels/levelProgress';
import { formatDetailsForScreen } from './details';
import { getDefaultFiltersValue, getValidFiltersValue } from './filters';
import { formatDetails } from './formatters';
import { objectivesSaga } from './sagas';
import { getInitialIndex } from './screens/ObjectivesScreen';
import { itemSelector, screenSelector } from './selectors';

const sandbox = startTestSandbox();

const LIST = '/objectives/mobile/getMyObjectives';
const { fetch, loadMore, refreshOnReturn } = tabActions.ongoing;

const start = async (username?: string) => {
  const { store, run } = await startSignedIn({ username, watchers: objectivesSaga });
  const flag = (name: string) => store.getState().flags[`OBJECTIVES_ONGOING_${name}`];
  const settle = (name: string) => waitFor(() => expect(flag(name)).toBe(false));
  const load = () => {
    store.dispatch(fetch());
    return settle('LOADING');
  };
  await load();
  return { store, run, flag, settle, load, list: () => screenSelector(store.getState(), 'ongoing').list };
};

it('pages to the end', async () => {
  const { store, flag, settle, list } = await start('veteran');
  expect(list()).toHaveLength(30);
  store.dispatch(loadMore());
  await settle('IS_LOADING_MORE');
  expect(new Set(list()).size).toBe(35);
  expect(flag('HAS_LOADED_ALL')).toBe(true);
});

describe('on return to the page', () => {
  it('shows the new progress and points, with the same details open', async () => {
    const { open, run, store } = await renderScreen('Objectives');
    await screen.findByText('370 points');
    await screen.findByText('Ready for the hiking season');
    store.dispatch(toggleObjectiveDetails('ongoing', 42305));
    await screen.findByText(/finish 3 of the following 4 trainings/);
    await open('Notifications');
    await run(finishTraining).result;
    act(() => NavigationService.goBack());
    await screen.findByText(/finish 2 of the following 4 trainings/);
    await screen.findByText('420 points');
    store.dispatch(storeLevelsData({ ...store.getState().objectives.levels, currentUserLevel: 24 }));
    await screen.findByRole('heading', { name: 'Alpinist' });
  });

  it('keeps all rows, and continues after them', async () => {
    const { store, flag, settle, list } = await start('veteran');
    const refresh = async () => {
      const { lastFetchDate } = screenSelector(store.getState(), 'ongoing');
      store.dispatch(refreshOnReturn());
      await waitFor(() =>
        expect(screenSelector(store.getState(), 'ongoing').lastFetchDate).not.toBe(lastFetchDate),
      );
    };
    store.dispatch(storeFlag('OBJECTIVES_ONGOING_ERROR', true));
    await refresh();
    await waitFor(() => expect(flag('ERROR')).toBe(false));
    store.dispatch(loadMore());
    await settle('IS_LOADING_MORE');
    const shown = list();
    expect(new Set(shown).size).toBe(35);
    await refresh();
    expect([list(), flag('HAS_LOADED_ALL')]).toEqual([shown, true]);
  });

  it('gives way to a page that is requested meanwhile', async () => {
    const { store, run, settle, list } = await start('veteran');
    const release = sandbox.control.hold({ path: LIST });
    store.dispatch(refreshOnReturn());
    await waitFor(() => expect(sandbox.control.requests(LIST)).toHaveLength(2));
    store.dispatch(loadMore());
    await settle('IS_LOADING_MORE');
    release();
    // A round trip, in which the refreshed rows could arrive.
    await run(() => api.get('/objectives/getMyLevels')).result;
    expect(list()).toHaveLength(35);
  });

  it('does not replace the results of filters that were set meanwhile', async () => {
    const { store, run, load, list } = await start();
    const release = sandbox.control.hold({ path: LIST });
    store.dispatch(refreshOnReturn());
    await waitFor(() => expect(sandbox.control.requests(LIST)).toHaveLength(2));
    store.dispatch(storeSelectedFilters({ ...getDefaultFiltersValue(), search: 'hiking' }));
    await load();
    release();
    // A round trip, in which the old results could arrive.
    await run(() => api.get('/objectives/getMyLevels')).result;
    expect(list()).toHaveLength(1);
  });
});

it('sends the filters, with local days and open bounds', async () => {
  const { store, load } = await start();
  store.dispatch(
    storeSelectedFilters({
      search: 'a & b',
      startDate: { from: new Date(2026, 2, 1, 0, 5), to: '' },
      endDate: { from: '', to: new Date(2026, 2, 31, 23, 55) },
      gamification: true,
      xp: { from: 20, to: '', metadata: { min: 0, max: 300 } },
    }),
  );
  await load();
  expect(sandbox.control.requests(LIST).at(-1)).toMatchObject({
    status: 200,
    query: {
      progress: 'ongoing',
      search: 'a & b',
      startdate: '2026-03-01_',
      enddate: '_2026-03-31',
      xp: '20_300',
    },
  });
});

it('shows a stored page offline only under the filters that it was fetched with', async () => {
  const { store, flag, load } = await start();
  store.dispatch(storeConnectionState(false));
  store.dispatch(storeSelectedFilters({ ...getDefaultFiltersValue(), search: 'hiking' }));
  await load();
  expect(flag('ERROR')).toBe(true);

  store.dispatch(clearSelectedFilters());
  await load();
  expect(flag('ERROR')).toBe(false);
});

it('keeps details through a refetch for offline use, and never restores them as loading', async () => {
  const { store, load, list } = await start();
  const [id = 0] = list();
  const detailsState = () => itemSelector(store.getState(), 'ongoing', id)?.detailsState;
  store.dispatch(toggleObjectiveDetails('ongoing', id));
  const whileLoading = store.getState().objectives;
  expect(detailsState()).toBe('loading');
  await waitFor(() => expect(detailsState()).toBe('opened'));

  await load();
  expect(detailsState()).toBe('closed');
  store.dispatch(storeConnectionState(false));
  store.dispatch(toggleObjectiveDetails('ongoing', id));
  expect(detailsState()).toBe('opened');

  store.dispatch(storeRestored({ objectives: whileLoading }));
  expect(detailsState()).toBe('closed');
});

it.each([
  [true, 'Catalog'],
  [false, 'Objectives'],
])('opens a category in the catalog if that is switched on: %s', async (catalogActivated, route) => {
  const { store, currentRoute } = await renderScreen('Objectives');
  store.dispatch(storeCustomizations({ activated: true, catalogActivated }));
  store.dispatch(redirectUserToPerimeter(75, 'training_category', 'Products'));
  await waitFor(() => expect(currentRoute()?.name).toBe(route));
});

it('lists each target once and ticks only those of the finished kind', () => {
  const perimeters = ['training', 'training', 'training_path', 'unknown'].map(objectivePerimeterType => ({
    objectivePerimeterType,
    objectiveTargetId: '7',
  }));
  const details = formatDetails({
    objectiveData: { 1: { perimeters: { ...perimeters } } },
    trainingsData: { 1: { trainingId: 7 } },
    objectivesOfObjectiveData: false,
  });
  expect(formatDetailsForScreen(details, 'finished', 'ongoing')).toMatchObject({
    title: 'You still have to finish 1 of the following 2 trainings:',
    list: [
      { type: 'training', completed: true },
      { type: 'training_path', completed: false },
    ],
  });
});

it('compares a target in minutes with the time spent in seconds', () => {
  const details = formatDetails({ objectiveData: [{ objectiveRuleValue: 90 }], totalRuleValue: 3000 });
  expect(formatDetailsForScreen(details, 'timespent_real', 'ongoing')?.title).toMatch(
    /spend 40 .* reach 1\D+30/,
  );
});

it('opens a points bound above the current maximum', () => {
  const xp = { from: 10, to: 400, metadata: { min: 0, max: 500 } };
  expect(getValidFiltersValue({ xp }, { maxPoints: 300 }).xp).toEqual({
    from: 10,
    to: '',
    metadata: { min: 0, max: 300 },
  });
});

it.each([
  [undefined, undefined, 1],
  [{ nbOngoing: 0, nbNotStarted: 3 }, 2, 2],
  [{ nbOngoing: 0, nbNotStarted: 3 }, undefined, 0],
  [{ nbOngoing: 0, nbNotStarted: 0 }, undefined, 2],
])('with the summary %j and index %s, opens tab %i', (counts, index, expected) => {
  expect(getInitialIndex(counts && { ...counts, nbFinished: 0, nbTotal: 4 }, index)).toBe(expected);
});

it.each([
  { points: 60, isCurrent: false, width: 0, caption: 'Reached in 40 points' },
  { points: 100, isCurrent: true, width: 40, caption: 'Next level in 200 points' },
  { points: 250, isCurrent: true, width: 300, caption: 'Next level in 50 points' },
  { points: 320, isCurrent: false, width: 400, caption: '' },
])('draws the level from 100 to 300 at $points points', ({ points, isCurrent, width, caption }) => {
  const level = {
    levelId: 1,
    level: '',
    objectiveLevelImgUrl: '',
    pointsrequired: 100,
    nextLevelRequiredPoints: 300,
  };
  expect(getFill(level, points, 400).width).toBe(width);
  expect(getCaption(level, { ...level, pointsrequired: 300 }, points, isCurrent)).toBe(caption);
});
