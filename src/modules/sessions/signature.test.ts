import { act, screen, waitFor } from '@testing-library/react-native';

import { storeCompanyInfos } from '#/core/company/companyInfos';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { PendingSignature, SignatureParent } from '#/core/navigation/routes';
import { logOut } from '#/core/session/authActions';
import { storeConnectionState } from '#/core/store/connection';
import { refreshTraining } from '#/modules/learning';
import type { ApplicationState } from '#/platform/appState/types';

import { Reply } from '../../../sandbox/http/reply';
import { mockAppState } from '../../../tests/unit/mockAppState';
import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { until } from '../../../tests/unit/until';
import { saveSignature } from './actions';

const sandbox = startTestSandbox();
beforeEach(() => jest.spyOn(console, 'warn').mockClear().mockImplementation());

const LOOK_UP = '/sessions/getPendingSignatureInfoForSession';
const SAVE = '/sessionsignatures/postSignatureNoAuth';
const ERROR = 'Something went wrong, please try again later';

const parent: SignatureParent = {
  routeName: 'SessionDetail',
  routeParams: { sessionId: 10131, title: 'Workshop' },
};
const pendingSignature: PendingSignature = {
  salt: 'old',
  sessionId: 10131,
  sessionDate: '2026-03-02 09:00:00',
  sessionPeriod: 'Morning',
  sessionSubscriptionId: 5,
  period: 1,
};

const answer = (path: string, body: object) =>
  sandbox.control.disturb({ path, reply: new Reply(JSON.stringify(body), 'application/json') });

const openSheet = async (parentScreen: SignatureParent = parent) => {
  const app = await renderScreen('SignAttendanceSheet', { pendingSignature, parentScreen });
  const save = async () => {
    await act(async () => app.store.dispatch(saveSignature('image', 'old', 10131, 5, 1, parentScreen)));
    await waitFor(() => expect(app.store.getState().flags.SAVE_SIGNATURE_10131_LOADING).toBeFalsy());
  };
  return { ...app, save, sheetKey: app.currentRoute()?.key };
};

it('does not replace a screen that was opened while the look-up ran', async () => {
  const release = sandbox.control.hold({ path: LOOK_UP });
  const { store, open, currentRoute } = await renderScreen('SessionDetail', { sessionId: 10521 });
  await open('UpcomingSessions');
  release();

  await waitFor(() => expect(store.getState().flags.FETCH_SIGNATURE_10521_LOADING).toBe(false));
  expect(currentRoute()?.name).toBe('UpcomingSessions');
});

it('does not hide a session while only the look-up is silent, but still opens its sheet', async () => {
  const { open, currentRoute, store } = await renderScreen('Home');
  const release = sandbox.control.hold({ path: LOOK_UP });
  jest.useFakeTimers();
  await open('SessionDetail', { sessionId: 10521 });
  await until(() => store.getState().upcomingsessions.items[10521]);
  await act(async () => jest.advanceTimersByTimeAsync(4000));
  expect(screen.queryByText('Classroom B')).toBeNull();
  await act(async () => jest.advanceTimersByTimeAsync(2000));
  jest.useRealTimers();
  expect(screen.getByText('Classroom B')).toBeTruthy();
  release();
  await waitFor(() => expect(currentRoute()?.name).toBe('SignAttendanceSheet'));
});

describe('a page that was left open', () => {
  const FIRST_AID = { trainingId: 105, moduleId: 1052 };

  /** Opens the page before a signature is awaited. */
  const start = async <Name extends SignatureParent['routeName']>(
    ...route: Parameters<typeof renderScreen<Name>>
  ) => {
    const moveTo = mockAppState();
    answer(LOOK_UP, {});
    const app = await renderScreen<Name>(...route);
    await screen.findByText('Classroom B');
    return {
      ...app,
      moveTo: (state: ApplicationState) => act(async () => moveTo(state)),
    };
  };

  const lookUps = () => sandbox.control.requests(LOOK_UP).map(({ path }) => path.split('/').at(-1));

  it.each([
    ['SessionDetail', { sessionId: 10521 }],
    ['Sessions', FIRST_AID],
  ] as const)('asks for a new signature, without a loader: %s', async (name, params) => {
    const { store, moveTo, currentRoute } = await start(name, params);
    const release = sandbox.control.hold({ path: LOOK_UP });
    const { flags } = store.getState();
    await moveTo('background');
    await moveTo('active');
    await waitFor(() => expect(lookUps()).toEqual(['10521', '10521']));
    expect(store.getState().flags).toBe(flags);

    release();
    await waitFor(() => expect(currentRoute()?.name).toBe('SignAttendanceSheet'));
    expect(currentRoute()?.params).toMatchObject({ parentScreen: { routeName: name, routeParams: params } });
  });

  it('waits for the connection, and does not ask if it is covered or was never left', async () => {
    const { store, moveTo, open, currentRoute } = await start('SessionDetail', { sessionId: 10521 });
    const setConnected = (isConnected: boolean) =>
      act(async () => store.dispatch(storeConnectionState(isConnected)));
    // A glance at the control centre.
    await moveTo('inactive');
    await moveTo('active');
    await setConnected(false);
    await moveTo('background');
    // A network found in the pocket.
    await setConnected(true);
    await setConnected(false);
    await moveTo('active');
    expect(lookUps()).toHaveLength(1);

    answer(LOOK_UP, {});
    await setConnected(true);
    await waitFor(() => expect(lookUps()).toHaveLength(2));
    await open('UpcomingSessions');
    await moveTo('background');
    await moveTo('active');
    await setConnected(false);
    await setConnected(true);
    expect(lookUps()).toHaveLength(2);
    expect(currentRoute()?.name).toBe('UpcomingSessions');
  });

  it('does not sign out a learner who was withdrawn from the session', async () => {
    const { moveTo, sent, currentRoute } = await start('SessionDetail', { sessionId: 10521 });
    const reply = new Reply('{"error":"No access"}', 'application/json', 403);
    sandbox.control.disturb({ path: LOOK_UP, reply, times: 2 });
    await moveTo('background');
    await moveTo('active');
    await waitFor(() =>
      expect(console.warn).toHaveBeenCalledWith('Failed to look up a pending signature', expect.anything()),
    );
    expect(sent(logOut)).toEqual([]);
    expect(currentRoute()?.name).toBe('SessionDetail');
  });
});

it('cannot be left by going back', async () => {
  const { currentRoute } = await openSheet();
  await act(async () => NavigationService.goBack());
  expect(currentRoute()?.name).toBe('SignAttendanceSheet');
  expect(screen.getByText('2026/03/02 (Morning)')).toBeTruthy();
});

it('does not open a sheet that could never be signed', async () => {
  answer(LOOK_UP, { message: 'Unavailable' });
  const { store, currentRoute } = await renderScreen('SessionDetail', { sessionId: 10131 });
  await waitFor(() => expect(store.getState().flags.FETCH_SIGNATURE_10131_LOADING).toBe(false));
  expect(currentRoute()?.name).toBe('SessionDetail');
});

it('reports a recorded signature as saved when the next look-up fails', async () => {
  const { save, currentRoute, toasts } = await openSheet();
  answer(SAVE, { id: 1 });
  sandbox.control.disturb({ path: LOOK_UP, drop: true });
  await save();

  expect(currentRoute()).toMatchObject({ name: 'SessionDetail', params: parent.routeParams });
  expect(toasts).toEqual(['Signature saved successfully']);
});

it('updates the training after the last signature of a module', async () => {
  const { save, sent } = await openSheet({
    routeName: 'Sessions',
    routeParams: { trainingId: 101, moduleId: 1013, title: 'Workshop' },
  });
  answer(SAVE, { id: 1 });
  await save();

  expect(sent(refreshTraining)).toEqual([refreshTraining(101, { silent: true })]);
});

it.each([
  ['nothing is awaited', {}, { name: 'SessionDetail' }, false],
  [
    'the same period is',
    { period: '1', salt: 'new' },
    { params: { pendingSignature: { salt: 'new' } } },
    true,
  ],
  ['another period is', { period: 2, salt: 'new' }, { params: { pendingSignature: { period: 2 } } }, false],
  ['the learner was withdrawn', null, { name: 'SessionDetail' }, false],
  ['asking fails', undefined, { params: { pendingSignature } }, true],
])('after a refusal, when %s', async (_case, awaited, route, keepsSheet) => {
  const { save, currentRoute, toasts, sheetKey } = await openSheet();
  answer(SAVE, {});
  const refusal = new Reply('', 'application/json', 403, { Reason: 'No access' });
  if (awaited) answer(LOOK_UP, awaited);
  else
    sandbox.control.disturb({ path: LOOK_UP, ...(awaited === null ? { reply: refusal } : { drop: true }) });
  await save();

  expect(currentRoute()).toMatchObject(route);
  expect(currentRoute()?.key === sheetKey).toBe(keepsSheet);
  expect(toasts).toEqual([ERROR]);
});

it('sends nothing offline, and leaves the sheet once the setting is off', async () => {
  const { store, save, currentRoute, toasts } = await openSheet();
  await act(async () => store.dispatch(storeConnectionState(false)));
  await save();
  expect(currentRoute()?.name).toBe('SignAttendanceSheet');

  await act(async () => {
    store.dispatch(storeConnectionState(true));
    store.dispatch(
      storeCompanyInfos(null, null, null, null, { organism: { activated_remote_signature: '0' } }, null),
    );
  });
  await save();
  expect(currentRoute()?.name).toBe('SessionDetail');
  expect(toasts).toEqual(['No Internet connection', ERROR]);
  expect(sandbox.control.requests(SAVE)).toEqual([]);
});
