import { waitFor } from '@testing-library/react-native';

import { ToastService } from '#/core/services/ToastService';
import { storeConnectionState } from '#/core/store/connection';

import { OFFER } from '../../../../sandbox/features/catalog/featuredOffers';
import { Reply } from '../../../../sandbox/http/reply';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import * as actions from '../actions';
import { getDefaultFiltersValue, type StoredFilters } from '../filters';
import { fetchReviews, loadMoreReviews } from '../reviews/actions';

const SEARCH = '/trainings/Catalog';
const DETAILS = '/trainings/Quillstore/getQuillstoreTrainingDetails';
const SUBSCRIPTION = '/trainings/Quillstore/quillstoreSubscription';
const FAILURE = 'Something went wrong, please try again later';
const REGISTERED = 'You are registered';

const sandbox = startTestSandbox();
const json = (body: object) => new Reply(JSON.stringify(body), 'application/json');
const refuse = (path: string, times = 1) =>
  sandbox.control.disturb({ path, times, reply: new Reply('{}', 'application/json', 500) });

const start = async (username?: string) => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { store } = await startSignedIn({ username });
  const toasts: string[] = [];
  ToastService.setToastReference({ show: ({ text }) => toasts.push(text) });
  const isBusy = () =>
    Object.entries(store.getState().flags).some(
      ([name, value]) => value && /(LOADING|LOADING_MORE|REFRESHING|SHARING_TRAINING)$/.test(name),
    );
  return {
    store,
    toasts,
    catalog: () => store.getState().catalog,
    /** Dispatches the actions at once and waits until every busy flag is cleared. */
    run: async (...list: { type: string }[]) => {
      list.forEach(action => store.dispatch(action));
      await waitFor(() => expect(isBusy()).toBe(false));
    },
  };
};

describe('lists', () => {
  it('loads each page once and drops a page of an outdated search', async () => {
    const { run, catalog, store } = await start();
    await run(actions.fetchCatalogWithFilters());
    await run(actions.loadMoreTrainings(), actions.loadMoreTrainings());
    expect(new Set(catalog().list).size).toBe(60);
    expect(catalog().filtersOptions.categories).toHaveLength(8);

    await run(
      actions.loadMoreTrainings(),
      actions.fetchCatalogWithFilters({ ...getDefaultFiltersValue(), search: 'layering' }),
    );
    expect(catalog().list).toEqual([OFFER.direct]);
    expect(store.getState().flags.CATALOG_HAS_LOADED_ALL).toBe(true);
    expect(sandbox.control.requests(SEARCH)).toHaveLength(4);
  });

  it('shares the records of home sections, and empties a section that the server has emptied', async () => {
    const { run, catalog } = await start();
    await run(actions.fetchCatalogWithFilters(), actions.fetchTrainingsList('recommended'));
    expect(catalog().list).not.toContain(106);
    expect(catalog().items[106]?.title).toBe('Fire safety');

    sandbox.control.disturb({ path: SEARCH, reply: json({ myfavorites: [], trainings: [] }) });
    await run(actions.refreshTrainings());
    expect(catalog().myFavorites.list).toEqual([]);
    expect(catalog().newTrainings.list).toHaveLength(10);
    expect(catalog().trainings.list).toContain(OFFER.direct);
  });

  it('reads lists that come as objects, or as false when empty', async () => {
    const { run, catalog } = await start();
    const trainings = { 2: { trainingId: 7, trainingTitle: 'Knots' } };
    const reply = json({
      metadata: { next_cursor: '' },
      data: trainings,
      skills: { 1: { id: 3, title: 'Rope' } },
      myfavorites: trainings,
      myfavoritesIds: { 1: '7' },
    });
    sandbox.control.disturb({ path: SEARCH, reply });
    await run(actions.fetchCatalogWithFilters());
    expect(catalog()).toMatchObject({ list: [7], myFavorites: { list: [7] }, allFavoritesIds: [7] });
    expect(catalog().filtersOptions).toEqual({ skills: [{ id: 3, name: 'Rope' }] });

    sandbox.control.disturb({ path: SEARCH, reply: json({ myfavorites: false }) });
    await run(actions.fetchCatalogWithFilters());
    expect(catalog()).toMatchObject({ myFavorites: { list: [] }, allFavoritesIds: [] });
  });

  it.each<[StoredFilters, number[]]>([
    [{ followedByMyGroups: [32], sort: 'name_desc' }, [OFFER.paid, OFFER.periodsAndSessions]],
    [{ skills: ['Boot fitting', 'Leadership'] }, [OFFER.prerequisites]],
    [{ sessionLanguage: '9', type: 'blended' }, [OFFER.sessions]],
    [{ price: { from: 100, to: '', metadata: { min: 0, max: 180 } }, certifying: 1 }, [OFFER.paid]],
  ])('finds the trainings for %j', async (filters, ids) => {
    const { run, catalog } = await start();
    await run(actions.fetchCatalogWithFilters({ ...getDefaultFiltersValue(), ...filters }));
    expect(catalog().list).toEqual(ids);
  });

  it('pages through reviews', async () => {
    const { run, store } = await start();
    await run(fetchReviews(OFFER.direct));
    await run(loadMoreReviews(OFFER.direct), loadMoreReviews(OFFER.direct));
    expect(store.getState().reviews.byTrainingId[OFFER.direct]?.list).toHaveLength(27);
    expect(store.getState().flags.REVIEWS_TRAINING_2001_HAS_LOADED_ALL).toBe(true);
  });
});

describe('favorites', () => {
  const answered = (count: number) =>
    waitFor(() =>
      expect(
        sandbox.control.requests('/trainings').filter(({ method, status }) => method === 'POST' && status),
      ).toHaveLength(count),
    );

  it('changes the store at once and sends every change in order', async () => {
    const { run, catalog, store } = await start('newcomer');
    await run(actions.fetchCatalogWithFilters());
    sandbox.control.disturb({ path: '/trainings/favoriteTraining', delay: 200 });
    [
      actions.favoriteTraining(2001),
      actions.favoriteTraining(2002),
      actions.unfavoriteTraining(2001),
    ].forEach(store.dispatch);
    expect(catalog().allFavoritesIds).toEqual([2002]);

    await answered(3);
    await run(actions.refreshTrainings());
    expect(catalog().allFavoritesIds).toEqual([2002]);
  });

  it('keeps the favorites that changed during a slow search', async () => {
    const { run, catalog, store } = await start('veteran');
    await run(actions.fetchCatalogWithFilters({ ...getDefaultFiltersValue(), search: 'fire' }));
    await run(actions.fetchTrainingsList('favorites'));
    expect(catalog().allFavoritesIds).not.toContain(106);
    const release = sandbox.control.hold({ path: SEARCH, isProcessed: true, times: 2 });
    store.dispatch(actions.refreshTrainings());
    store.dispatch(actions.refreshTrainingsList('favorites'));
    await waitFor(() => expect(sandbox.control.requests(SEARCH)).toHaveLength(4));
    [actions.favoriteTraining(106), actions.unfavoriteTraining(2003)].forEach(store.dispatch);
    await answered(2);

    release();
    await run();
    expect(catalog().allFavoritesIds).toContain(106);
    expect(catalog().allFavoritesIds).not.toContain(2003);
    expect(catalog().trainings.list).not.toContain(2003);
  });

  it('restores what the server last accepted, at its place', async () => {
    const { run, catalog, store, toasts } = await start('veteran');
    await run(actions.fetchCatalogWithFilters(), actions.fetchTrainingsList('favorites'));
    const before = catalog();
    refuse('/trainings/unfavoriteTraining', 3);
    refuse('/trainings/favoriteTraining');
    [
      actions.unfavoriteTraining(2004),
      actions.unfavoriteTraining(2003),
      actions.unfavoriteTraining(2007),
      actions.favoriteTraining(2007),
    ].forEach(store.dispatch);
    expect(catalog().trainings.list).not.toContain(2003);

    await waitFor(() => expect(toasts).toHaveLength(4));
    expect(catalog().trainings.list).toEqual(before.trainings.list);
    expect(catalog().allFavoritesIds).toHaveLength(35);
  });
});

describe('details', () => {
  it('fails without prerequisitesDone, and offline unless fetched before', async () => {
    const { run, store } = await start();
    const hasError = (id: number) => store.getState().flags[`CATALOG_TRAINING_${id}_ERROR`];
    await run(actions.fetchTraining(2001));
    sandbox.control.disturb({ path: DETAILS, reply: json({ training: {} }) });
    await run(actions.fetchTraining(2001));
    expect(hasError(2001)).toBe(true);

    await run(storeConnectionState(false), actions.fetchTraining(2001), actions.fetchTraining(2002));
    expect([hasError(2001), hasError(2002)]).toEqual([false, true]);
  });

  it('reports a missing program and a program without a URL', async () => {
    const { run, toasts } = await start();
    await run(actions.showTrainingProgram(OFFER.paid));
    sandbox.control.disturb({ path: '/documents/downloadDocument', reply: json({}) });
    await run(actions.showTrainingProgram(OFFER.direct));
    expect(toasts).toEqual([FAILURE, FAILURE]);
  });
});

describe('registration', () => {
  const showPrerequisites = jest.fn();
  const showOptions = jest.fn();
  const register = (id: number) => actions.registerToTraining(id, showPrerequisites, showOptions);
  beforeEach(() => [showPrerequisites, showOptions].forEach(mock => mock.mockClear()));

  it.each([
    ['direct', [REGISTERED], 0, 0],
    ['approval', ['Your registration is now awaiting approval by the administrator'], 0, 0],
    ['prerequisites', [], 1, 0],
    ['periods', [], 0, 1],
    ['sessions', [], 0, 1],
  ] as const)('handles a training of kind %s', async (kind, expectedToasts, prerequisites, options) => {
    const { run, toasts } = await start();
    await run(register(OFFER[kind]), register(OFFER[kind]));
    expect(toasts).toEqual(expectedToasts);
    expect(sandbox.control.requests(SUBSCRIPTION)).toHaveLength(expectedToasts.length);
    expect([showPrerequisites.mock.calls.length, showOptions.mock.calls.length]).toEqual([
      prerequisites,
      options,
    ]);
  });

  it('succeeds when only the refetch fails, and does not subscribe again', async () => {
    const { run, toasts } = await start();
    sandbox.control.disturb({ path: DETAILS });
    refuse(DETAILS);
    await run(register(OFFER.direct));
    await run(register(OFFER.direct));
    expect(toasts).toEqual([REGISTERED, REGISTERED]);
    expect(sandbox.control.requests(SUBSCRIPTION)).toHaveLength(1);
  });

  it('is not undone by a refresh that was requested before', async () => {
    const { run, catalog, store } = await start();
    await run(actions.fetchTraining(OFFER.direct));
    const release = sandbox.control.hold({ path: DETAILS, isProcessed: true });
    store.dispatch(actions.refreshCatalogDetail(OFFER.direct));
    await waitFor(() => expect(sandbox.control.requests(DETAILS)).toHaveLength(2));
    store.dispatch(register(OFFER.direct));
    await waitFor(() => expect(sandbox.control.requests(DETAILS)[3]?.status).toBe(200));
    release();
    await run();
    expect(catalog().items[OFFER.direct]?.registration?.registrationStatus).toBe('validated');
  });

  it('keeps the dialog open when a session group is refused', async () => {
    const { run, toasts } = await start();
    const book = actions.registerToTrainingWithOptions(OFFER.sessionGroups, undefined, {}, showOptions, 801);
    refuse('/users/addUserToTraining');
    await run(book);
    expect(showOptions).not.toHaveBeenCalled();

    await run(book);
    expect(showOptions).toHaveBeenCalledWith(false);
    expect(toasts).toEqual([FAILURE, REGISTERED]);
  });

  it.each([
    ['null', [FAILURE, REGISTERED]],
    ['false', [FAILURE, FAILURE]],
    ['{"success":false}', [FAILURE, FAILURE]],
    ['{"success":true}', [REGISTERED, REGISTERED]],
  ])('judges a registration without a status by the response %s', async (body, expectedToasts) => {
    const { run, toasts } = await start();
    const book = actions.registerToTrainingWithOptions(OFFER.approval, undefined, {}, showOptions);
    sandbox.control.disturb({ path: SUBSCRIPTION, times: 2, reply: new Reply(body, 'application/json') });
    await run(book);
    refuse(DETAILS);
    await run(book);
    expect(toasts).toEqual(expectedToasts);
  });

  it.each([
    [true, [REGISTERED, REGISTERED]],
    [false, [FAILURE, FAILURE]],
  ])('looks up whether a registration without a response has arrived: %s', async (isProcessed, expected) => {
    const { run, toasts } = await start();
    const book = actions.registerToTrainingWithOptions(OFFER.sessionGroups, undefined, {}, showOptions, 801);
    sandbox.control.disturb({ path: SUBSCRIPTION, drop: true, isProcessed });
    sandbox.control.disturb({ path: '/users/addUserToTraining', drop: true, isProcessed });
    await run(register(OFFER.direct));
    await run(book);
    expect(toasts).toEqual(expected);
    expect(showOptions).toHaveBeenCalledTimes(Number(isProcessed));
  });

  it('reports a refusal although the training has another status', async () => {
    const { run, toasts } = await start();
    const details = { registered: 'refused', prerequisitesDone: { areDone: true } };
    sandbox.control.disturb({ path: DETAILS, times: 2, reply: json(details) });
    sandbox.control.disturb({ path: SUBSCRIPTION, reply: json({ success: false }) });
    await run(register(OFFER.direct));
    expect(toasts).toEqual([FAILURE]);
  });

  it('asks for the choices of a training without sessions, whose registration status is unknown', async () => {
    const { run, toasts } = await start();
    const details = {
      registered: 'refused',
      prerequisitesDone: { areDone: true },
      modules: [{ moduleId: 1, moduleTitle: 'Day one', moduleModuletype: 'physical' }],
    };
    sandbox.control.disturb({ path: DETAILS, reply: json(details) });
    sandbox.control.disturb({ path: '/sessions/TrainingBoard', reply: json({ upComingSession: false }) });
    await run(register(OFFER.sessions));
    expect(toasts).toEqual([]);
    expect(showOptions).toHaveBeenCalledWith(true);
  });

  it('reports a pending registration with options', async () => {
    const { run, toasts } = await start();
    await run(actions.registerToTrainingWithOptions(OFFER.approval, undefined, {}, showOptions));
    expect(toasts).toEqual([expect.stringContaining('awaiting approval')]);
  });
});

it('posts a review once, and succeeds when only the refetch fails', async () => {
  const { run, toasts, catalog } = await start();
  const post = actions.postTrainingReview(106, 'Title', 'Text', 0, false);
  refuse(DETAILS);
  await run(post, post);
  expect(toasts).toEqual(['Your review has been sent']);
  expect(catalog().items[106]?.userReview).toMatchObject({ title: 'Title', content: 'Text', value: 0 });
  expect(sandbox.control.requests('/reviews/Quillstore')).toHaveLength(1);
});

it.each([
  ['blank', { reply: new Reply('', 'application/json') }, false, FAILURE],
  ['blank', { reply: new Reply('', 'application/json') }, true, 'Your review has been sent'],
  ['lost', { drop: true }, false, FAILURE],
  ['lost', { drop: true }, true, 'Your review has been sent'],
])('looks up whether a review with a %s response has arrived', async (_, response, isProcessed, toast) => {
  const { run, toasts } = await start();
  sandbox.control.disturb({ path: '/reviews/Quillstore', ...response, isProcessed });
  await run(actions.postTrainingReview(106, 'Title', 'Text', 4, false));
  expect(toasts).toEqual([toast]);
});
