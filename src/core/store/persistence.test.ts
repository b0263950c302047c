import { configureStore, createAction, createReducer } from '@reduxjs/toolkit';

import { CrashReporter } from '#/core/services/CrashReporter';
import { createPersistor, storeRestored } from '#/core/store/persistence';
import type { Batch } from '#/platform/keyValueStorage/types';

const entries = new Map<string, string>();
const secrets = new Map<string, string>();

/** How many more writes succeed; a test sets it to simulate a kill or a full disk. */
let writesLeft = Infinity;
const write = async (map: Map<string, string>, batch: Batch) => {
  if (writesLeft <= 0) throw new Error('The write was refused');
  writesLeft -= 1;
  for (const [key, value] of Object.entries(batch)) {
    if (value === null) map.delete(key);
    else map.set(key, value);
  }
};
const mockKeyValueStorage = {
  getItem: async (key: string) => entries.get(key) ?? null,
  readAll: jest.fn(async (prefix: string) => new Map([...entries].filter(([key]) => key.startsWith(prefix)))),
  writeBatch: jest.fn((batch: Batch) => write(entries, batch)),
  keys: async () => [...entries.keys()],
};
const mockSecureStorage = {
  getItem: jest.fn(async (key: string) => secrets.get(key) ?? null),
  setItem: (key: string, value: string) => write(secrets, { [key]: value }),
  removeItem: jest.fn((key: string) => write(secrets, { [key]: null })),
};

jest.mock('#/platform/keyValueStorage', () => ({
  get keyValueStorage() {
    return mockKeyValueStorage;
  },
}));
jest.mock('#/platform/secureStorage', () => ({
  get secureStorage() {
    return mockSecureStorage;
  },
}));
const mockCurrentState = jest.fn(() => 'active');
jest.mock('#/platform/appState', () => ({
  appState: { current: () => mockCurrentState(), subscribe: jest.fn() },
}));

const set = createAction<Record<string, unknown>>('set');
const CONFIG = {
  slices: ['authentication', 'steps', 'news', 'offlineQueue', 'bot'],
  itemMaps: ['steps'],
  secrets: { authentication: ['accessToken', 'refreshToken'], bot: ['token'] },
};
const INITIAL = {
  authentication: { accessToken: null, refreshToken: null, subdomain: null },
  steps: {},
  news: {},
  offlineQueue: { queue: [] },
  bot: { token: null, unread: 0 },
  flags: {},
};

const start = async () => {
  const store = configureStore({
    reducer: createReducer<Record<string, unknown>>(INITIAL, builder => {
      builder.addCase(set, (state, { payload }) => ({ ...state, ...payload }));
      builder.addCase(storeRestored, (state, { payload }) => ({ ...state, ...payload.slices }));
    }),
  });
  const persistor = createPersistor(store, CONFIG);
  await persistor.restored;
  return { store, persistor };
};

const signedIn = { accessToken: 'access', refreshToken: 'refresh', subdomain: 'acme' };

beforeEach(() => {
  entries.clear();
  secrets.clear();
  writesLeft = Infinity;
  jest.clearAllMocks();
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(() => jest.clearAllTimers());

test('restores slices after a restart, with tokens only in secure storage', async () => {
  const { store, persistor } = await start();
  const bot = { token: 'secret', unread: 1 };
  store.dispatch(set({ authentication: signedIn, bot, news: { list: [1] }, flags: { X_LOADING: true } }));
  await persistor.flush();

  expect([...entries.values()].join()).not.toMatch(/access|refresh|secret/);
  const restarted = await start();
  expect(restarted.store.getState()).toEqual({
    ...INITIAL,
    authentication: signedIn,
    bot,
    news: { list: [1] },
  });
});

test('writes only the slice that changed', async () => {
  const { store, persistor } = await start();
  store.dispatch(set({ steps: { items: 'x'.repeat(1000) }, news: { list: [1] } }));
  await persistor.flush();
  mockKeyValueStorage.writeBatch.mockClear();

  store.dispatch(set({ news: { list: [1, 2] } }));
  await persistor.flush();
  expect(mockKeyValueStorage.writeBatch.mock.calls).toEqual([[{ 'root/news': '{"list":[1,2]}' }]]);
});

test('retries a failed write on the next change', async () => {
  const { store, persistor } = await start();
  mockKeyValueStorage.writeBatch.mockRejectedValueOnce(new Error('disk full'));
  store.dispatch(set({ news: { list: [1] } }));
  await persistor.flush();
  expect(entries.has('root/news')).toBe(false);
  await persistor.flush();
  expect(entries.get('root/news')).toBe('{"list":[1]}');
});

test.each([
  [
    'one entry for all slices',
    () =>
      entries.set(
        'persist:root',
        JSON.stringify({ authentication: JSON.stringify(signedIn), news: '{"list":[7]}' }),
      ),
  ],
  ['tokens inside their slice', () => entries.set('root/authentication', JSON.stringify(signedIn))],
])('migrates a legacy record with %s and moves its tokens', async (_, prepare) => {
  prepare();
  const { store, persistor } = await start();
  expect(store.getState().authentication).toEqual(signedIn);
  await persistor.flush();
  expect([...entries.values()].join()).not.toContain('access');
  expect([...secrets.values()].join()).toContain('access');
});

test.each([
  ['are absent, as in a backup', () => Promise.resolve(null)],
  ['cannot be read', () => Promise.reject(new Error('The key is gone'))],
])('tokens that %s leave the user signed out and keep the other data', async (_, getItem) => {
  entries.set('root/authentication', '{"subdomain":"acme"}').set('root/news', '{"list":[1]}');
  mockSecureStorage.getItem.mockImplementationOnce(getItem);
  const { store } = await start();
  expect(store.getState()).toMatchObject({
    authentication: { accessToken: null, refreshToken: null, subdomain: 'acme' },
    news: { list: [1] },
  });
});

test('keeps a legacy record until every slice has been migrated', async () => {
  entries.set('persist:root', JSON.stringify({ news: '{"list":[7]}', steps: '{"items":[1]}' }));
  mockKeyValueStorage.writeBatch.mockRejectedValueOnce(new Error('disk full'));
  await start();
  expect(entries.has('persist:root')).toBe(true);
  const { store } = await start();
  expect(store.getState()).toMatchObject({ news: { list: [7] }, steps: { items: [1] } });
  expect(entries.has('persist:root')).toBe(false);
});

test('ignores tokens left over from a previous install', async () => {
  secrets.set('root.authentication', JSON.stringify(signedIn));
  const { store } = await start();
  expect(store.getState().authentication).toMatchObject({ accessToken: null });
  expect(secrets.size).toBe(0);
});

test('resets a corrupt slice and keeps the others', async () => {
  entries.set('root/steps', '{"items":').set('root/news', '{"list":[3]}');
  const { store } = await start();
  expect(store.getState()).toMatchObject({ steps: {}, news: { list: [3] } });
});

test("doesn't overwrite temporarily unreadable storage until someone signs in", async () => {
  entries.set('root/authentication', '{"subdomain":"acme"}').set('root/steps', '{"items":[1]}');
  mockKeyValueStorage.readAll.mockRejectedValueOnce(new Error('The disk is busy'));
  const { store, persistor } = await start();
  store.dispatch(set({ steps: { items: [] } }));
  await persistor.flush();
  expect(entries.get('root/steps')).toBe('{"items":[1]}');

  store.dispatch(set({ authentication: { ...signedIn, subdomain: 'other' } }));
  await persistor.flush();
  expect(entries.get('root/authentication')).toBe('{"subdomain":"other"}');
  expect(entries.get('root/steps')).toBe('{"items":[]}');

  store.dispatch(set({ authentication: { accessToken: null, refreshToken: null, subdomain: null } }));
  await persistor.flush();
  expect(secrets.size).toBe(0);
});

const restart = async () => {
  jest.clearAllTimers();
  writesLeft = Infinity;
  return (await start()).store.getState();
};

const ANNA = { authentication: signedIn, steps: { items: { 1: 'answers of Anna' } } };
const BEN = {
  authentication: { accessToken: 'Ben', refreshToken: 'Ben', subdomain: 'other' },
  steps: { items: { 2: 'answers of Ben' } },
};

const startAsAnna = async () => {
  const running = await start();
  running.store.dispatch(set(ANNA));
  await running.persistor.flush();
  return running;
};

test('one changed step among 10 MB writes only that step, also after an earlier format', async () => {
  const items = Object.fromEntries(Array.from({ length: 1000 }, (_, id) => [id, 'x'.repeat(10_000)]));
  entries.set('root/steps', JSON.stringify({ items, hint: true }));
  const { store, persistor } = await start();
  mockKeyValueStorage.writeBatch.mockClear();

  const { 8: _removed, ...others } = items;
  const steps = { items: { ...others, 7: 'changed' }, hint: true };
  store.dispatch(set({ steps }));
  await persistor.flush();
  expect(mockKeyValueStorage.writeBatch.mock.calls).toEqual([
    [{ 'root/steps/7': '"changed"', 'root/steps/8': null }],
  ]);
  expect((await restart()).steps).toEqual(steps);
});

test('a restored slice gets the fields that a later version added', async () => {
  entries.set('root/bot', '{"messages":[1]}').set('root/offlineQueue', 'null');
  expect(await restart()).toMatchObject({ bot: { messages: [1], unread: 0 }, offlineQueue: { queue: [] } });
});

test('a queued action is stored at once, in the same write as its step', async () => {
  const { store } = await startAsAnna();
  writesLeft = 1;
  const queued = { offlineQueue: { queue: ['action'] }, steps: { items: { 1: 'queued' } } };
  store.dispatch(set({ offlineQueue: queued.offlineQueue }));
  store.dispatch(set({ steps: queued.steps }));
  await jest.advanceTimersByTimeAsync(0);
  expect(await restart()).toMatchObject(queued);
});

test('a change in the background is stored without a timer', async () => {
  const { store } = await startAsAnna();
  mockCurrentState.mockReturnValueOnce('background');
  store.dispatch(set({ steps: { items: { 1: 'downloaded' } } }));
  await jest.advanceTimersByTimeAsync(0);
  expect((await restart()).steps).toEqual({ items: { 1: 'downloaded' } });
});

test('restores tokens and company at the next start after a failed read', async () => {
  await startAsAnna();
  mockSecureStorage.getItem.mockRejectedValueOnce(new Error('The keychain is locked'));
  const { store, persistor } = await start();
  store.dispatch(set({ authentication: { ...INITIAL.authentication, subdomain: 'other' } }));
  await persistor.flush();
  expect(await restart()).toMatchObject(ANNA);
});

test.each([0, 1, 2, 3, 4])('a sign-in cut after %i writes mixes no two learners', async writes => {
  const { store, persistor } = await startAsAnna();
  writesLeft = writes;
  store.dispatch(set(INITIAL));
  store.dispatch(set(BEN));
  await persistor.flush();

  const signedOut = (learner: typeof ANNA | typeof BEN) => ({
    ...learner,
    authentication: { ...learner.authentication, accessToken: null, refreshToken: null },
  });
  const expected = [ANNA, signedOut(ANNA), signedOut(ANNA), signedOut(BEN), BEN][writes];
  expect(await restart()).toEqual({ ...INITIAL, ...expected });
});

test('after unreadable tokens, a sign-in whose slices are refused stores no tokens beside the old ones', async () => {
  await startAsAnna();
  mockSecureStorage.getItem.mockRejectedValueOnce(new Error('The keychain is locked'));
  const { store, persistor } = await start();
  const refuse = () => Promise.reject(new Error('The disk is full'));
  mockKeyValueStorage.writeBatch.mockImplementationOnce(refuse).mockImplementationOnce(refuse);
  store.dispatch(set(BEN));
  await persistor.flush();
  expect(mockKeyValueStorage.writeBatch).toHaveBeenLastCalledWith(
    expect.objectContaining({ 'root/steps/2': '"answers of Ben"' }),
  );
  expect(secrets.size).toBe(0);

  await persistor.flush();
  expect(await restart()).toMatchObject(BEN);
});

test('a sign-out is stored at once, and its first write leaves nothing of the learner', async () => {
  const { store } = await startAsAnna();
  writesLeft = 1;
  store.dispatch(set(INITIAL));
  await jest.advanceTimersByTimeAsync(0);
  expect(await restart()).toEqual(INITIAL);
  expect(secrets.size).toBe(0);
});

test('a sign-out deletes the tokens even if the slices cannot be written', async () => {
  const { store } = await startAsAnna();
  mockKeyValueStorage.writeBatch.mockRejectedValueOnce(new Error('The disk is full'));
  store.dispatch(set(INITIAL));
  await jest.advanceTimersByTimeAsync(0);
  expect(secrets.size).toBe(0);
});

test('refused writes are reported once and retried without a further change', async () => {
  const report = jest.spyOn(CrashReporter, 'captureException').mockImplementation();
  const { store, persistor } = await startAsAnna();
  writesLeft = 0;
  store.dispatch(set(INITIAL));
  await persistor.flush();
  await jest.advanceTimersByTimeAsync(10_000);
  expect(report).toHaveBeenCalledTimes(1);

  writesLeft = Infinity;
  await jest.advanceTimersByTimeAsync(30_000);
  expect(await restart()).toEqual(INITIAL);
});
