import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { NavigationService } from '#/core/navigation/NavigationService';
import { startNewSession } from '#/core/session/AuthSession';
import { storeConnectionState } from '#/core/store/connection';
import { RefreshControl } from '#/kit/lists/RefreshControl';
import { downloadSessions, listDownloadedTraining } from '#/modules/learning';
import { calendar } from '#/platform/calendar';

import { Reply } from '../../../sandbox/http/reply';
import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { refreshSessions, refreshUpcomingSessions } from './actions';
import { formatSessions, formatSessionView } from './formatters';

const sandbox = startTestSandbox();
beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());
afterEach(() => jest.restoreAllMocks());

const SESSIONS = '/sessions/getAllSessionsForTrainingView';
const REGISTER = '/trainings/Training/trainingSessionRegister';
const UPCOMING = '/sessions/getUserUpcomingSessions';
const SIGNATURE = '/sessions/getPendingSignatureInfoForSession';
const WALL = { trainingId: 103, moduleId: 1032, title: 'A day at the climbing wall' };
const WORKSHOP = { trainingId: 101, moduleId: 1013, title: 'Boot fitting workshop' };
const ERROR = 'Something went wrong, please try again later';

/** Stops the clock half a second later, when a tap no longer counts as the second half of a double tap. */
const endDoubleTap = () => {
  const now = performance.now() + 500;
  jest.spyOn(performance, 'now').mockReturnValue(now);
};

const pressRegister = async () => {
  const [button] = await screen.findAllByRole('button', { name: 'Register' });
  if (button) fireEvent.press(button);
};

const register = () => {
  endDoubleTap();
  return pressRegister();
};

describe('registering', () => {
  it('takes a seat, shows only that session, and stays silent when the training cannot be refreshed', async () => {
    jest.spyOn(performance, 'now').mockReturnValue(performance.now());
    const { toasts } = await renderScreen('Sessions', WALL);
    sandbox.control.disturb({ path: '/trainings/Training/getTrainingViewDetails', drop: true });
    // The second half of a double tap is ignored, both on what opened the screen and on "Register".
    await pressRegister();
    await register();

    await screen.findByText('6/8');
    expect(screen.queryByText('8/8')).toBeNull();
    fireEvent.press(screen.getByRole('button', { name: 'Unregister' }));
    endDoubleTap();
    fireEvent.press(screen.getByRole('button', { name: 'Unregister' }));
    await screen.findByText('5/8');
    expect(sandbox.control.requests('/trainings/Training/getTrainingViewDetails')).toHaveLength(2);
    expect(toasts).toEqual([]);
  });

  it('shows a toast for a failed registration, and the error view for a failed re-read', async () => {
    const { toasts } = await renderScreen('Sessions', WALL);
    sandbox.control.disturb({ path: REGISTER, drop: true });
    await register();
    await waitFor(() => expect(toasts).toEqual([ERROR]));
    await screen.findByText('5/8');

    sandbox.control.disturb({ path: SESSIONS, reply: new Reply('{}', 'application/json') });
    await register();
    await screen.findByText(ERROR);
    expect(toasts).toHaveLength(1);
  });

  it('shows a registration whose response was lost', async () => {
    const { toasts } = await renderScreen('Sessions', WALL);
    sandbox.control.disturb({ path: REGISTER, isProcessed: true, reply: new Reply('', 'text/plain', 504) });
    await register();
    await screen.findByText('6/8');
    expect(toasts).toEqual([]);
  });

  it('shows a toast when a blank response left the learner unregistered', async () => {
    const { toasts } = await renderScreen('Sessions', WALL);
    const reply = new Reply('', 'application/json');
    sandbox.control.disturb({ path: REGISTER, reply });
    await register();
    await waitFor(() => expect(toasts).toEqual([ERROR]));
  });

  it('sends nothing more for a learner who has signed out', async () => {
    const { run } = await renderScreen('Sessions', WALL);
    const release = sandbox.control.hold({ path: REGISTER });
    await register();
    await waitFor(() => expect(sandbox.control.requests(REGISTER)).toHaveLength(1));
    startNewSession();
    release();

    await waitFor(() =>
      expect(console.warn).toHaveBeenCalledWith('Failed to change a registration', expect.anything()),
    );
    // A round trip, in which the sessions could be read again.
    await run(() => api.get(`${SESSIONS}/1013`)).result;
    expect(sandbox.control.requests(`${SESSIONS}/1032`)).toHaveLength(1);
  });

  it('does not fail another module that was opened before the re-read failed', async () => {
    const { open, store } = await renderScreen('Sessions', WALL);
    await screen.findByText('5/8');
    const release = sandbox.control.hold({ path: `${SESSIONS}/1032`, drop: true });
    await register();
    await act(async () => NavigationService.goBack());
    await open('Sessions', WORKSHOP);
    release();

    await waitFor(() => expect(console.warn).toHaveBeenCalledWith(expect.any(String), expect.anything()));
    await screen.findByText('9/12');
    expect(store.getState().flags.SESSIONS_ERROR).toBe(false);
  });
});

describe('a slow request', () => {
  /** The response is computed at once, but arrives only after `release`. */
  const startRefresh = async () => {
    const app = await renderScreen('Sessions', WALL);
    await screen.findByText('5/8');
    const release = sandbox.control.hold({ path: SESSIONS, isProcessed: true });
    app.store.dispatch(refreshSessions(WALL.moduleId, { routeName: 'Sessions', routeParams: WALL }));
    await waitFor(() => expect(sandbox.control.requests(SESSIONS)).toHaveLength(2));
    return { ...app, release };
  };

  it('to refresh does not undo a registration', async () => {
    const { store, release } = await startRefresh();
    await register();
    await screen.findByText('6/8');

    release();
    await waitFor(() => expect(store.getState().flags.SESSIONS_REFRESHING).toBe(false));
    expect(screen.getByText('6/8')).toBeTruthy();
  });

  it('to refresh shows no spinner in the module opened next', async () => {
    const { open, store, release } = await startRefresh();
    await open('Sessions', WORKSHOP);
    await screen.findByText('9/12');
    expect(store.getState().flags.SESSIONS_REFRESHING).toBe(false);
    release();
  });

  it('to refresh the upcoming sessions does not undo a registration', async () => {
    const { open, run, store } = await renderScreen('UpcomingSessions');
    await screen.findByText('Boot fitting workshop');
    const release = sandbox.control.hold({ path: UPCOMING, isProcessed: true });
    store.dispatch(refreshUpcomingSessions());
    await waitFor(() => expect(sandbox.control.requests(UPCOMING)).toHaveLength(2));
    await run(() => api.get('/trainings/Training/trainingSessionUnregister/10131')).result;
    await act(async () => NavigationService.goBack());
    await open('UpcomingSessions');
    await waitFor(() => expect(screen.queryByText('Boot fitting workshop')).toBeNull());

    release();
    await waitFor(() => expect(store.getState().flags.UPCOMING_SESSIONS_REFRESHING).toBe(false));
    expect(screen.queryByText('Boot fitting workshop')).toBeNull();
  });

  it('to register holds up its own module only', async () => {
    const { open, run } = await renderScreen('Sessions', WALL);
    const release = sandbox.control.hold({ path: REGISTER });
    await register();
    await act(async () => NavigationService.goBack());
    await open('Sessions', WORKSHOP);
    await screen.findByText('9/12');

    await act(async () => NavigationService.goBack());
    await open('Sessions', WALL);
    // A round trip, in which the sessions could be read again.
    await run(() => api.get(`${SESSIONS}/1032`)).result;
    expect(screen.queryByText('5/8')).toBeNull();
    release();
    await screen.findByText('6/8');
  });

  it('to register shows in the reopened module, although the first re-read fails', async () => {
    const { open, run } = await renderScreen('Sessions', WALL);
    const release = sandbox.control.hold({ path: REGISTER });
    await register();
    await act(async () => NavigationService.goBack());
    await open('Sessions', WALL);
    // A round trip, in which the sessions could be read too early.
    await run(() => api.get(`${SESSIONS}/1032`)).result;
    sandbox.control.disturb({ path: SESSIONS, drop: true });
    release();
    await screen.findByText('6/8');
  });

  it('to refresh does not hide that the sessions could not be read after a registration', async () => {
    const { store, release } = await startRefresh();
    sandbox.control.disturb({ path: SESSIONS, drop: true });
    await register();
    await screen.findByText(ERROR);

    release();
    await waitFor(() => expect(store.getState().flags.SESSIONS_REFRESHING).toBe(false));
    expect(screen.getByText(ERROR)).toBeTruthy();
  });
});

it('shows the stored upcoming sessions while the server is silent, and then what has changed', async () => {
  const { open } = await renderScreen('UpcomingSessions');
  await screen.findByText('CPR and the defibrillator');
  await open('Home');
  const release = sandbox.control.hold({ path: UPCOMING, reply: new Reply('[]', 'application/json') });
  await open('UpcomingSessions');
  expect(screen.getByText('CPR and the defibrillator')).toBeTruthy();
  release();
  await screen.findByText('No classroom session');
});

it('shows a module offline only once it was downloaded', async () => {
  const { store, open, sent, toasts } = await renderScreen('Sessions', WALL);
  await screen.findByText('5/8');
  sandbox.control.disturb({ path: SESSIONS, drop: true });
  store.dispatch(downloadSessions(WALL.trainingId, WALL.moduleId));
  await waitFor(() => expect(toasts).toEqual([ERROR]));
  store.dispatch(downloadSessions(WORKSHOP.trainingId, WORKSHOP.moduleId));
  await waitFor(() => expect(store.getState().modules.items[1013]?.downloadState).toBe('terminated'));
  expect(sent(listDownloadedTraining)).toEqual([listDownloadedTraining(WORKSHOP.trainingId)]);
  await act(async () => store.dispatch(storeConnectionState(false)));

  await open('Sessions', WORKSHOP);
  expect(await screen.findByRole('button', { name: 'Unregister' })).toBeDisabled();
  await open('Sessions', WALL);
  await screen.findByText(ERROR);
});

describe('downloaded sessions', () => {
  const start = async () => {
    const app = await renderScreen('UpcomingSessions');
    app.store.dispatch(downloadSessions(105, 1052));
    await waitFor(() => expect(app.store.getState().modules.items[1052]?.downloadState).toBe('terminated'));
    return { ...app, openSessions: () => app.open('Sessions', { trainingId: 105, moduleId: 1052 }) };
  };

  it.each([
    ['show if the server fails', { drop: true }, 'Classroom B'],
    ['do not hide a refusal', { reply: new Reply('{}', 'application/json', 403) }, ERROR],
  ])('%s', async (_case, disturbance, text) => {
    const { openSessions } = await start();
    sandbox.control.disturb({ path: SESSIONS, ...disturbance });
    await openSessions();
    await screen.findByText(text);
  });

  it.each([
    ['stay open', 'Sessions', 'SignAttendanceSheet'],
    ['have been left', 'UpcomingSessions', 'UpcomingSessions'],
  ] as const)(
    'show while the server is silent, and its late response asks for a signature only if they %s',
    async (_case, routeAtResponse, routeAfterwards) => {
      const { openSessions, open, run, currentRoute, store } = await start();
      const release = sandbox.control.hold({ path: SESSIONS });
      const storedAt = () => store.getState().modules.items[1052]?.sessions?.lastFetchDate;
      const downloadedAt = storedAt();
      jest.useFakeTimers();
      await openSessions();
      await act(async () => jest.advanceTimersByTimeAsync(4000));
      expect(screen.queryByText('Classroom B')).toBeNull();
      await act(async () => jest.advanceTimersByTimeAsync(2000));
      jest.useRealTimers();
      expect(screen.getByText('Classroom B')).toBeTruthy();

      if (routeAtResponse !== 'Sessions') await open(routeAtResponse);
      release();
      await waitFor(() => expect(storedAt()).not.toBe(downloadedAt));
      await waitFor(() => expect(sandbox.control.requests(SIGNATURE)).toHaveLength(1));
      // A round trip, in which the sheet could open.
      await run(() => api.get(UPCOMING, { limit: 25 })).result;
      await waitFor(() => expect(currentRoute()?.name).toBe(routeAfterwards));
    },
  );
});

it('does not fail the open module when one that was left answers late', async () => {
  const release = sandbox.control.hold({ path: `${SESSIONS}/1013`, drop: true });
  const { open, store } = await renderScreen('Sessions', WORKSHOP);
  await open('Sessions', WALL);
  release();

  await waitFor(() =>
    expect(console.warn).toHaveBeenCalledWith('Failed to fetch sessions', expect.anything()),
  );
  await screen.findByText('5/8');
  expect(store.getState().flags.SESSIONS_ERROR).toBe(false);
});

it('leaves out documents without a URL and a time state that it does not know', async () => {
  const body = {
    sessions: { 1: { sessionId: 1, sessionSeats: 4, timeState: 'postponed' } },
    documents: [null, { documentName: 'Lost' }, { documentName: 'Plan', url: 'https://files.example/plan' }],
  };
  const reply = new Reply(JSON.stringify(body), 'application/json');
  sandbox.control.disturb({ path: SESSIONS, reply });
  await renderScreen('Sessions', WALL);

  await screen.findByText('Plan');
  expect(screen.queryByText(/Lost|time_state/)).toBeNull();
});

it('confirms a calendar event only when it is known to be saved', async () => {
  const addEvent = jest.spyOn(calendar, 'addEvent').mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  const { toasts } = await renderScreen('SessionDetail', { sessionId: 10131 });
  const button = await screen.findByRole('button', { name: /^Save: (From )?\d/ });
  fireEvent.press(button);
  fireEvent.press(button);

  await waitFor(() => expect(toasts).toEqual(['Event added to calendar']));
  expect(addEvent).toHaveBeenLastCalledWith({
    title: 'Boot fitting workshop',
    startDate: expect.stringMatching(/T09:00:00\.000Z$/),
    endDate: expect.stringMatching(/T12:00:00\.000Z$/),
    location: 'Tindral Leeds, 14 Briggate, Leeds - Footwear department',
  });
});

describe('the page of an upcoming session', () => {
  const openFromList = async () => {
    const app = await renderScreen('UpcomingSessions');
    await screen.findByText('Boot fitting workshop');
    const sessions = await app.run(() => api.get<{ sessionId: number }[]>(UPCOMING, { limit: 25 })).result;
    /** Changes the session in the server's next lists, or removes it. */
    const change = (fields?: object) => {
      const others = sessions.filter(({ sessionId }) => sessionId !== 10131);
      const body = JSON.stringify(
        fields ? [{ ...sessions[0], sessionId: 10131, ...fields }, ...others] : others,
      );
      sandbox.control.disturb({ path: UPCOMING, reply: new Reply(body, 'application/json') });
    };
    return { ...app, change, openPage: () => app.open('SessionDetail', { sessionId: 10131 }) };
  };
  const pull = () => act(async () => screen.UNSAFE_getAllByType(RefreshControl).at(-1)?.props.onRefresh?.());

  it('shows what the company has changed, at each visit and pull', async () => {
    const { change, openPage } = await openFromList();
    change({ sessionLocation: 'Tindral York' });
    await openPage();
    await screen.findByText('Tindral York');
    change({ sessionMeetingType: 'link', sessionMeetingUrl: 'https://meet.example' });
    await pull();
    await screen.findByRole('button', { name: 'Join' });
  });

  it('keeps a session that has left the list, and the list below when a refresh fails', async () => {
    const { change, openPage, store, toasts } = await openFromList();
    change();
    await openPage();
    await waitFor(() => expect(store.getState().upcomingsessions.list).not.toContain(10131));
    expect(screen.getByText('9/12')).toBeTruthy();

    await act(async () => NavigationService.goBack());
    sandbox.control.disturb({ path: UPCOMING, drop: true });
    await openPage();
    await waitFor(() =>
      expect(console.warn).toHaveBeenCalledWith(expect.stringContaining('UPCOMING'), expect.anything()),
    );
    await act(async () => NavigationService.goBack());
    expect(screen.getByText('CPR and the defibrillator')).toBeTruthy();
    expect(toasts).toEqual([]);
  });
});

it('loads the page of an upcoming session on reconnection, but only if it is empty', async () => {
  sandbox.control.disturb({ path: UPCOMING, drop: true });
  const { store } = await renderScreen('SessionDetail', { sessionId: 10131 });
  const reconnect = async () => {
    await act(async () => store.dispatch(storeConnectionState(false)));
    await act(async () => store.dispatch(storeConnectionState(true)));
  };
  await screen.findByText(ERROR);
  await reconnect();
  await screen.findByText('9/12');
  const requests = sandbox.control.requests(UPCOMING);
  await reconnect();
  expect(sandbox.control.requests(UPCOMING)).toHaveLength(requests.length);
});

it('offers a way back from a session that is not upcoming', async () => {
  await renderScreen('SessionDetail', { sessionId: 10311, title: 'Inspecting gear' });
  await screen.findByText(ERROR);
  expect(screen.getByRole('button', { name: 'Back' })).toBeTruthy();
});

describe('the view of a session', () => {
  const trainers = [{ userFirstname: 'Jonas', userLastname: 'Brandt' }, { userUsername: 'amina' }];
  const meeting = {
    sessionMeetingUrl: 'https://meet.example',
    sessionMeetingType: 'link',
    sessionRegistered: 1,
  };

  it.each([
    [meeting, { meetingUrl: 'https://meet.example', canPerformActions: true }],
    [
      { ...meeting, timeState: 'finished' },
      { meetingUrl: '', canPerformActions: false },
    ],
    [{ ...meeting, sessionRegistered: 0 }, { meetingUrl: '' }],
    [{ ...meeting, sessionMeetingType: null }, { meetingUrl: '' }],
    [
      { sessionLocation: ' ', sessionRoom: ' B12 ' },
      { sessionLocation1: 'B12', sessionLocation2: null, sessionAddress: null },
    ],
    [{ moderators: [] }, { moderators: 'Jonas Brandt, amina', sessionDuration: '-', sessionStartDate: '-' }],
  ])('of %j has %j', (fields, expected) => {
    const { items } = formatSessions([{ sessionId: '1', ...fields }], trainers, null);
    expect(Object.values(items).map(formatSessionView)).toMatchObject([expected]);
  });
});
