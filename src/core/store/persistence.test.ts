import { configureStore, createAction, createReducer } from '@reduxjs/toolkit';

import { createPersistor, storeRestored } from '#/core/store/persistence';

const entries = new Map<string, string>();
const secrets = new Map<string, string>();

const mockStorage = (map: Map<string, string>) => ({
  getItem: async (key: string) => map.get(key) ?? null,
  setItem: jest.fn(async (key: string, value: string) => void map.set(key, value)),
  removeItem: async (key: string) => void map.delete(key),
  keys: async () => [...map.keys()],
});
const mockKeyValueStorage = mockStorage(entries);
const mockSecureStorage = mockStorage(secrets);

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
jest.mock('#/platform/appState', () => ({ appState: { current: () => 'active', subscribe: jest.fn() } }));

const set = createAction<Record<string, unknown>>('set');
const NAMES = ['authentication', 'steps', 'news'];

const start = async () => {
  const store = configureStore({
    reducer: createReducer<Record<string, unknown>>(
      {
        authentication: { accessToken: null, refreshToken: null, subdomain: null },
        steps: {},
        news: {},
        flags: {},
      },
      builder => {
        builder.addCase(set, (state, { payload }) => ({ ...state, ...payload }));
        builder.addCase(storeRestored, (state, { payload }) => ({ ...state, ...payload.slices }));
      },
    ),
  });
  const persistor = createPersistor(store, NAMES);
  await persistor.restored;
  return { store, persistor };
};

const signedIn = { accessToken: 'access', refreshToken: 'refresh', subdomain: 'acme' };

beforeEach(() => {
  entries.clear();
  secrets.clear();
  jest.clearAllMocks();
});

test('restores slices after a restart, with tokens only in secure storage', async () => {
  const { store, persistor } = await start();
  store.dispatch(set({ authentication: signedIn, news: { list: [1] }, flags: { X_LOADING: true } }));
  await persistor.flush();

  expect([...entries.values()].join()).not.toMatch(/access|refresh/);
  const restarted = await start();
  expect(restarted.store.getState()).toEqual({
    authentication: signedIn,
    news: { list: [1] },
    steps: {},
    flags: {},
  });
});

test('writes only the slice that changed', async () => {
  const { store, persistor } = await start();
  store.dispatch(set({ steps: { items: 'x'.repeat(1000) }, news: { list: [1] } }));
  await persistor.flush();
  mockKeyValueStorage.setItem.mockClear();

  store.dispatch(set({ news: { list: [1, 2] } }));
  await persistor.flush();
  expect(mockKeyValueStorage.setItem.mock.calls).toEqual([['root/news', '{"list":[1,2]}']]);
});

test('retries a failed write on the next change', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { store, persistor } = await start();
  mockKeyValueStorage.setItem.mockRejectedValueOnce(new Error('disk full'));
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
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  entries.set('root/authentication', '{"subdomain":"acme"}').set('root/news', '{"list":[1]}');
  jest.spyOn(mockSecureStorage, 'getItem').mockImplementationOnce(getItem);
  const { store } = await start();
  expect(store.getState()).toMatchObject({
    authentication: { accessToken: null, refreshToken: null, subdomain: 'acme' },
    news: { list: [1] },
  });
});

test('keeps a legacy record until every slice has been migrated', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  entries.set('persist:root', JSON.stringify({ news: '{"list":[7]}', steps: '{"items":[1]}' }));
  mockKeyValueStorage.setItem.mockRejectedValueOnce(new Error('disk full'));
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
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  entries.set('root/steps', '{"items":').set('root/news', '{"list":[3]}');
  const { store } = await start();
  expect(store.getState()).toMatchObject({ steps: {}, news: { list: [3] } });
});

test("doesn't overwrite temporarily unreadable storage until someone signs in", async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  entries.set('root/authentication', '{"subdomain":"acme"}').set('root/steps', '{"items":[1]}');
  jest.spyOn(mockKeyValueStorage, 'getItem').mockRejectedValueOnce(new Error('The disk is busy'));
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
  expect([...secrets.values()].join()).not.toContain('access"');
});
