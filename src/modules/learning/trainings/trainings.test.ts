import { settings } from '#/core/config/settings';
import { storeConnectionState } from '#/core/store/connection';
import { rootReducer } from '#/root/store/rootReducer';

import * as learning from '..';
import type { TrainingListResponse, TrainingViewResponse } from '..';
import { stateAfter } from '../../../../tests/unit/stateAfter';

const { formatNav, formatTraining, formatTrainings, moduleSelectors } = learning;
const { listDownloadedTraining, storeTrainings } = learning;

const props = { trainingId: 1 };
const text = { stepWidget: 'text', userState: 'notstarted' } as const;
/** Lists that have lost a row. */
const MODULES: TrainingViewResponse['modules'] = {
  1: { id: '30', position: 3, type: 'physical', state: 'notstarted', blocked: true },
  2: { id: 20, position: 2, type: 'online', steps: [{ ...text, id: 21 }] },
  4: {
    id: 10,
    position: 1,
    type: 'online',
    isModuleAccessible: true,
    steps: {
      1: { ...text, id: 12, position: 2, blocked: true },
      2: { ...text, id: '11', position: 1 },
    },
  },
};

const details = (trainingSequence: number, modules: TrainingViewResponse['modules'] = MODULES) => {
  const formatted = formatTraining({
    training: { trainingId: 1, trainingSequence },
    trainingsession: {},
    trainingsubscription: {},
    modules,
  });
  return [
    learning.storeSteps(formatted.steps),
    learning.storeModules(formatted.modules),
    learning.storeTraining(1, formatted.training),
  ];
};

describe('view details', () => {
  const rows = (...actions: Parameters<typeof stateAfter>) =>
    learning
      .trainingStepsGenerator()(stateAfter(...actions), props)
      .flatMap(({ data }) => data);

  it.each([
    [1, ['11 notstarted true', '12 locked false', '21 notaccessible true', '30 locked false']],
    [0, ['11 notstarted true', '12 notstarted true', '21 notaccessible true', '30 pending true']],
  ])('orders and locks the rows with trainingSequence %d', (sequence, expected) => {
    expect(rows(...details(sequence)).map(row => `${row.id} ${row.status} ${row.canAccess}`)).toEqual(
      expected,
    );
  });

  it('opens only downloaded rows offline', () => {
    const offline = rows(
      ...details(0),
      learning.storeStepOffline(11, 'terminated'),
      learning.storeModuleOffline(30, 'terminated'),
      storeConnectionState(false),
    );
    expect(offline.filter(row => row.canAccess).map(row => row.id)).toEqual([11, 30]);
    expect(offline.some(row => row.canDownload)).toBe(false);
  });

  it('drops a removed step, so that the end can be reached', () => {
    const withSteps = (...stepIds: number[]) => details(0, [{ id: 10, steps: stepIds.map(id => ({ id })) }]);
    const state = stateAfter(...withSteps(4, 5, 6), ...withSteps(7, 8));
    expect(state.modules.items[10]?.stepsList).toEqual([7, 8]);
    expect(learning.nextStepEnabledGenerator()(state, { ...props, stepId: '8' })).toBe(true);
  });

  it('ends after the last module that has anything to do', () => {
    const steps = [{ ...text, id: 31 }];
    const modules = [
      { id: 30, position: 1, type: 'physical' as const, steps },
      { id: 40, position: 2 },
    ];
    const isLast = (next?: { type: 'sessions'; elemId: number }) => {
      const state = stateAfter(...details(0, modules), learning.storeStep(31, formatNav({ next })));
      expect(moduleSelectors.isLastPhysicalModuleGenerator()(state, { ...props, moduleId: 30 })).toBe(true);
      return learning.isLastStepGenerator()(state, { ...props, stepId: 31 });
    };
    expect([isLast({ type: 'sessions', elemId: 30 }), isLast()]).toEqual([false, true]);
  });

  it.each([0, 1])('disables "next" before a locked element only in sequence (%d)', sequence => {
    const state = stateAfter(
      ...details(sequence),
      learning.storeStep(11, formatNav({ next: { type: 'step', elemId: 12 } })),
      learning.storeStep(21, formatNav({ next: { type: 'sessions', elemId: 30 } })),
    );
    const isEnabled = (stepId: number) => learning.nextStepEnabledGenerator()(state, { ...props, stepId });
    expect([isEnabled(11), isEnabled(21)]).toEqual([!sequence, !sequence]);
    expect(moduleSelectors.nextStepEnabledGenerator()(state, { ...props, moduleId: 30 })).toBe(true);
  });

  it('shows defaults for missing members, and refuses details without a subscription', () => {
    const state = stateAfter(
      ...details(0, []),
      learning.storeResults(1, { score: 12.5, averageScore: 60, progress: null }),
    );
    expect(learning.trainingResultsGenerator()(state, props)).toEqual({
      totalTime: '-',
      progress: '0%',
      averageScore: '60%',
      nbConnection: 0,
      lastConnection: 'Never',
    });
    expect(JSON.stringify(learning.trainingInfoGenerator()(state, props))).not.toMatch(/undefined|null|NaN/);
    expect(() => formatTraining({ training: { trainingId: 1 }, trainingsession: {} })).toThrow();
  });
});

describe('lists', () => {
  const LIST: TrainingListResponse = [
    {
      trainingId: '3',
      trainingTitle: 'Boots',
      type: 'blended',
      categories: { 1: { id: 71 } },
      trainingPaths: { 2: { id: 61 } },
    },
    {
      trainingId: 1,
      trainingTitle: 'Ropes',
      type: 'physical',
      categories: [{ id: '72' }],
      trainingPaths: false,
    },
    { trainingId: 2, trainingTitle: null },
  ];
  const { items, list } = formatTrainings(LIST, 'in_progress');
  const listed = storeTrainings(items, list);

  it.each([
    [{}, [3, 1, 2]],
    [{ search: 'OOT' }, [3]],
    [{ search: 'boots ' }, []],
    [{ trainingType: 'physical' }, [1]],
    [{ trainingPath: '61' }, [3]],
    [{ categories: [71, 72] }, [3, 1]],
  ])('filters by %j', (filters, expected) => {
    const state = stateAfter(listed, learning.storeSelectedFilters(filters));
    expect(
      learning
        .trainingsByProgressGenerator('in_progress')(state)
        .map(({ id }) => id),
    ).toEqual(expected);
    expect(learning.hasFiltersSelector(state)).toBe(expected.length < 3);
  });

  it.each([
    [0, 'not_started'],
    [40, 'in_progress'],
    [100, 'completed'],
  ] as const)('name a downloaded training of %d%% under "%s" until the server does', (progress, tab) => {
    const { training } = formatTraining({
      training: { trainingId: 9, trainingTitle: 'Opened from the catalog', trainingType: 'physical' },
      trainingsession: {},
      trainingsubscription: { progress },
    });
    const downloaded = stateAfter(listed, learning.storeTraining(9, training), listDownloadedTraining(9));
    const select = learning.trainingsByProgressGenerator(tab);
    expect(select(downloaded).at(-1)).toMatchObject({ id: 9, title: 'Opened from the catalog' });
    expect(select(downloaded).at(-1)?.subtitle).toBeTruthy();

    const other = tab === 'completed' ? 'not_started' : 'completed';
    const { items: named } = formatTrainings([{ trainingId: 9 }], other);
    const renamed = [storeTrainings(named, [9]), listDownloadedTraining(9)].reduce(rootReducer, downloaded);
    expect(learning.tabTrainingIdsSelector(renamed, other)).toEqual([9]);
  });

  it.each([
    ['not_started', 0, 'not_started'],
    ['not_started', 40, 'in_progress'],
    ['not_started', 100, 'completed'],
    ['in_progress', 0, 'in_progress'],
    ['in_progress', 100, 'completed'],
    ['completed', 40, 'completed'],
    [undefined, 40, undefined],
  ] as const)('move a fetched training from "%s" with a progress of %d%% to "%s"', (from, progress, to) => {
    const { training } = formatTraining({
      training: { trainingId: 3 },
      trainingsession: {},
      trainingsubscription: { progress },
    });
    const state = stateAfter(
      storeTrainings(formatTrainings(LIST, from).items, list),
      learning.storeTraining(3, training),
    );
    expect(state.trainings.items[3]?.statusType).toBe(to);
  });

  it('keeps paths, categories and tab through a background refresh, and unchanged cards as they are', () => {
    const select = learning.trainingsByProgressGenerator('in_progress');
    const before = stateAfter(listed);
    const refreshed = formatTrainings([{ trainingId: 3, trainingProgress: 80 }]).items;
    const after = rootReducer(before, learning.storeTrainingItems(refreshed));

    expect(after.trainings.items[3]).toEqual({ ...items[3], trainingProgress: 80 });
    expect(select(after)[0]).not.toBe(select(before)[0]);
    expect(select(after)[1]).toBe(select(before)[1]);
    expect(select(rootReducer(after, storeConnectionState(false)))).toBe(select(after));
  });
});

it.each([
  [{ iconName: 'star.png', imgUrl: 'https://c/1.png' }, `${settings.certificateIconBaseUrl}star.png`],
  [{ iconName: '', imgUrl: 'https://c/1.png' }, 'https://c/1.png'],
  [null, undefined],
])('picks the image of the certificate %j', (certificate, url) => {
  expect(learning.formatTrainingFinished({ certificate }).certificateUrl).toBe(url);
});

it('reads false as a missing score and a missing title', () => {
  const { trainingsubscription } = learning.formatTrainingFinished({
    trainingSubscriptionDetails: { score: false },
  });
  const { modules } = formatTraining({
    training: { trainingId: 1 },
    trainingsession: {},
    trainingsubscription: {},
    modules: [{ id: 10, title: false }],
  });
  expect([trainingsubscription.score, modules[10]?.title]).toEqual([null, undefined]);
});
