import { EventEmitter, once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import type { Action } from '@reduxjs/toolkit';
import { waitFor } from '@testing-library/react-native';
import type { Socket } from 'socket.io';
import type { io } from 'socket.io-client';
import { WebSocket } from 'ws';

import { ApiClient } from '#/core/api/ApiClient';
import { envSettings } from '#/core/config/envSettings';
import { redirectUserToDM } from '#/core/navigation/communityRedirect';
import * as currentRoute from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import { ToastService } from '#/core/services/ToastService';
import { logOut } from '#/core/session/authActions';
import { storeConnectionState } from '#/core/store/connection';
import { goOnline } from '#/core/store/offlineQueue';
import { appState } from '#/platform/appState';
import { realtime } from '#/platform/realtime';

import { Reply } from '../../../../sandbox/http/reply';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import * as actions from '../actions';
import { activateTalk } from '../realtime/activeTalks';
import { communitySocket } from '../realtime/communitySocket';
import { currentTalkIdSelector } from '../selectors/menu';
import {
  directTalkIdsSelector,
  isUserOnlineSelector,
  messageSelector,
  talkSelector,
} from '../selectors/records';
import { usersListSelector } from '../selectors/views';
import type { PendingAttachment } from '../types';

const sandbox = startTestSandbox();
const toasts: string[] = [];
const logEvent = jest.spyOn(Analytics, 'logEvent').mockImplementation();
const navigate = jest.spyOn(NavigationService, 'navigate').mockImplementation();
const FAILURE = expect.stringMatching(/went wrong/);

const requests = (name: string) => sandbox.control.requests(`/communities/${name}`);
const disturb = (name: string, how: Omit<Parameters<typeof sandbox.control.disturb>[0], 'path'>) =>
  sandbox.control.disturb({ path: `/communities/${name}`, ...how });
const hold = (name: string, how: object = { isProcessed: true }) =>
  sandbox.control.hold({ path: `/communities/${name}`, ...how });
const json = (body: unknown) => new Reply(JSON.stringify(body), 'application/json');

beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'warn').mockImplementation();
  ToastService.setToastReference({ show: ({ text }) => toasts.push(text) });
  toasts.length = 0;
});

let deactivateTalk = () => {};
afterEach(() => deactivateTalk());

/** Leaves the app, and returns a function that comes back to it. */
function leaveApp() {
  const current = jest.spyOn(appState, 'current').mockReturnValue('background');
  const subscribe = jest.spyOn(appState, 'subscribe');
  return () => {
    current.mockRestore();
    for (const [listener] of subscribe.mock.calls) listener('active');
  };
}

/** Signs in and, if there is a talk, opens it. */
async function start(talkId?: number) {
  const { store, sent } = await startSignedIn();
  const flags = () => store.getState().flags;
  const busyFlags = () =>
    Object.keys(flags()).filter(name => flags()[name] && /LOADING(_MORE)?$|REFRESHING$/.test(name));
  /** Dispatches the actions and waits until no saga holds a busy flag. */
  const perform = async (...dispatched: Action[]) => {
    dispatched.forEach(action => store.dispatch(action));
    await waitFor(() => expect(busyFlags()).toEqual([]));
  };
  if (talkId) {
    deactivateTalk = activateTalk(talkId);
    await perform(actions.initCommunity(), actions.fetchTalk(talkId));
    await waitFor(() => expect(sent(actions.incrementUnreadMessagesCountsCount)).toHaveLength(1));
  }
  const ids = (id: number) => talkSelector(store.getState(), id)?.messages ?? [];
  return { ...store, sent, flags, perform, ids };
}

describe('starting and reading', () => {
  it('reports a failed start and an unknown talk, then opens the default talk', async () => {
    const { perform, flags } = await start();
    disturb('getLeftSideBar', { drop: true });
    await perform(actions.initCommunity());
    expect(flags().COMMUNITY_ERROR).toBe(true);

    await perform(actions.initCommunity(999, 11, 1));
    expect(flags()).toMatchObject({ COMMUNITY_ERROR: false, COMMUNITY_TALKS_UNAVAILABLE: true });
    expect(navigate).not.toHaveBeenCalled();

    await perform(storeConnectionState(false), actions.initCommunity());
    expect(navigate).toHaveBeenCalledWith(
      'Talk1',
      expect.objectContaining({ talkId: 201, title: 'General' }),
      true,
    );
  });

  it('shows a toast for a failed fetch only if messages are stored', async () => {
    const { perform, flags } = await start(201);
    disturb('getTalkMessages', { drop: true, times: 2 });
    await perform(actions.fetchTalk(203));
    expect([flags().TALK_203_ERROR, toasts]).toEqual([true, []]);
    await perform(actions.fetchTalk(201));
    expect(toasts).toEqual([FAILURE]);
  });

  it('loads one older page at a time, and ends at the first empty one', async () => {
    const { perform, flags, ids } = await start(204);
    await perform(actions.loadOlderMessages(204), actions.loadOlderMessages(204));
    expect([ids(204).length, ids(204)[0], flags().TALK_204_MESSAGES_LOADED]).toEqual([40, 1091, false]);
    disturb('getTalkMessages', { reply: json({ talkMessages: [] }) });
    await perform(actions.loadOlderMessages(204));
    expect(flags().TALK_204_MESSAGES_LOADED).toBe(true);
  });

  it('fetches what a lost connection missed, once the app is in front', async () => {
    const { dispatch, perform, ids, sent } = await start(204);
    await perform(actions.loadOlderMessages(204));
    const all = ids(204);
    const lastId = all.at(-1) ?? 0;
    dispatch(actions.deleteMessage(204, lastId));
    const comeBack = leaveApp();
    dispatch(actions.catchUpTalk(204));
    await perform(actions.refreshMenu());
    expect(ids(204)).not.toContain(lastId);

    disturb('getTalkMessages', { drop: true });
    comeBack();
    await waitFor(() => {
      dispatch(goOnline());
      expect(ids(204)).toEqual(all);
    });

    // More messages than a page holds are missing in between.
    disturb('getTalkMessages', { reply: json({ talkMessages: [{ id: 6000 }] }) });
    dispatch(actions.catchUpTalk(204));
    await waitFor(() => expect(ids(204)).toEqual([6000]));
    expect(sent(actions.storeMessages)).toHaveLength(4);
  });

  it('stops looking for missed messages once the server refuses', async () => {
    const { dispatch, perform } = await start(201);
    disturb('getTalkMessages', { reply: new Reply('{}', 'application/json', 403) });
    dispatch(actions.catchUpTalk(201));
    await waitFor(() => expect(console.warn).toHaveBeenCalled());
    dispatch(goOnline());
    await perform(actions.refreshMenu());
    expect(requests('getTalkMessages')).toHaveLength(2);
  });

  it('drops an older page, and its flag, when another talk is fetched', async () => {
    const { perform, ids } = await start(204);
    await perform(actions.loadOlderMessages(204), actions.fetchTalk(201));
    await perform(actions.refreshTalk(201));
    expect(ids(204)).toHaveLength(20);
    const talkIds = requests('getTalkMessages').map(({ query }) => query.talkId);
    expect(talkIds).toEqual(['204', '204', '201', '201']);
  });

  it.each([actions.fetchTalk, actions.refreshTalk])('keeps what happened during a slow %s', async fetch => {
    const { dispatch, perform, getState, ids } = await start(201);
    const release = hold('getTalkMessages');
    dispatch(fetch(201));
    await waitFor(() => expect(requests('getTalkMessages')).toHaveLength(2));
    dispatch(actions.handleNewSocketMessage(201, 6000, { iduser: 43 }));
    dispatch(actions.editMessage(2005, 'New'));
    dispatch(actions.deleteMessage(201, 2006));
    dispatch(actions.updateReactions(2007, 3, 43, 2, '', 'Jonas', true));
    release();
    await perform();
    expect(ids(201)).toEqual([2001, 2002, 2003, 2004, 2005, 2007, 6000]);
    expect(messageSelector(getState(), 2005).content).toBe('New');
    expect(messageSelector(getState(), 2007).usersReactions?.items[3]?.nbReactions).toBe(3);
  });

  it('does not replace the messages with a late response to an earlier refresh', async () => {
    const { dispatch, perform, sent, ids } = await start(201);
    const release = hold('getTalkMessages', { reply: json({ talkMessages: [] }) });
    dispatch(actions.refreshTalk(201));
    await waitFor(() => expect(requests('getTalkMessages')).toHaveLength(2));
    dispatch(actions.refreshTalk(201));
    await waitFor(() => expect(sent(actions.storeMessages)).toHaveLength(2));
    release();
    await perform();
    expect(ids(201)).toHaveLength(7);
  });

  it('opens a talk without waiting for the unread counts, which the next talk cancels', async () => {
    const { dispatch, perform, sent } = await start();
    await perform(actions.initCommunity());
    const counts = () => sent(actions.incrementUnreadMessagesCountsCount).length;
    const releases = [201, 203].map(() => hold('getTalksUnreadMessagesCount'));
    for (const [index, talkId] of [201, 203].entries()) {
      await perform(actions.fetchTalk(talkId));
      await waitFor(() => expect(requests('getTalksUnreadMessagesCount')).toHaveLength(index + 1));
    }
    releases[0]?.();
    await perform(actions.fetchMembersList(201));
    expect(counts()).toBe(0);
    releases[1]?.();
    await waitFor(() => expect(counts()).toBe(1));

    // A menu that failed to load is fetched again with the next talk.
    disturb('getLeftSideBar', { drop: true });
    await perform(actions.initCommunity());
    dispatch(actions.fetchTalk(201));
    await waitFor(() => expect(counts()).toBe(2));
    expect(requests('getLeftSideBar')).toHaveLength(3);
  });

  it('does not count a talk as unread again with a late response to an earlier request', async () => {
    const { dispatch, perform, getState } = await start(201);
    const unread = () => getState().community.talks.unreadMessagesCount[202];
    expect(unread()).toBe(2);
    const release = hold('getTalksUnreadMessagesCount');
    dispatch(actions.refreshMenu());
    await waitFor(() => expect(requests('getTalksUnreadMessagesCount')).toHaveLength(2));
    dispatch(actions.fetchTalk(202));
    await waitFor(() => expect(unread()).toBe(0));
    release();
    await perform();
    expect(unread()).toBe(0);
  });

  it('does not bring back a message that was deleted while the talk was first loaded', async () => {
    const { dispatch, perform, ids } = await start(203);
    const release = hold('getTalkMessages');
    dispatch(actions.fetchTalk(201));
    await waitFor(() => expect(requests('getTalkMessages')).toHaveLength(2));
    dispatch(actions.deleteMessage(201, 2007));
    release();
    await perform();
    expect(ids(201).at(-1)).toBe(2006);
  });

  it('marks a received message as read only while its talk is shown', async () => {
    const { dispatch, getState, ids } = await start(201);
    for (const talkId of [203, 201]) {
      dispatch(actions.incrementUnreadMessagesCount(talkId));
      dispatch(actions.handleNewSocketMessage(talkId, 6000 + talkId, { iduser: 43 }));
    }
    await waitFor(() => expect(messageSelector(getState(), 6201).canAnswerMessage).toBe(true));
    expect([ids(203).at(-1), ids(201).at(-1)]).toEqual([6203, 6201]);
    expect(requests('setLastReadMessage').map(({ body }) => body)).toEqual([
      { talkId: '201', messageId: '6201' },
    ]);
    expect(requests('getUserPermissionsOnMessage')).toHaveLength(1);
    expect(getState().community.talks.unreadMessagesCount).toMatchObject({ 201: 0, 203: 1 });
  });

  it('keeps messages unread that arrive in the background, until the learner is back in the talk', async () => {
    const { dispatch, perform, ids, getState } = await start(201);
    const all = ids(201);
    const receive = () => {
      for (const id of all.slice(-2)) dispatch(actions.deleteMessage(201, id));
      for (const id of all.slice(-2)) {
        dispatch(actions.incrementUnreadMessagesCount(201));
        dispatch(actions.handleNewSocketMessage(201, id, { iduser: 43 }));
      }
    };
    let comeBack = leaveApp();
    receive();
    await perform(actions.fetchMembersList(201));
    expect(ids(201)).toEqual(all);
    comeBack();
    await waitFor(() => expect(getState().community.talks.unreadMessagesCount[201]).toBe(0));
    expect(ids(201)).toEqual(all);

    comeBack = leaveApp();
    receive();
    jest.useFakeTimers();
    comeBack();
    await jest.advanceTimersByTimeAsync(500);
    // The learner has tapped a notification.
    deactivateTalk();
    await jest.advanceTimersByTimeAsync(1000);
    jest.useRealTimers();
    await perform(actions.fetchMembersList(201));
    expect(requests('getTalkMessages')).toHaveLength(2);
    expect(requests('setLastReadMessage')).toEqual([]);
    expect(requests('getUserPermissionsOnMessage')).toEqual([]);
  });

  it.each([
    ['leaves them unread if it leads away', '242', 1],
    ['fetches them if it leads back and its own fetch fails', '201', 3],
  ])('waits for a tapped notification before it catches up: %s', async (_, target, fetches) => {
    const { dispatch, perform } = await start(201);
    const currentScreen = jest.spyOn(NavigationService, 'getCurrentScreen').mockReturnValue('Talk1');
    navigate.mockImplementation(() => deactivateTalk());
    disturb('getTalkMessages', { drop: true });
    dispatch(redirectUserToDM(target));
    dispatch(actions.catchUpTalk(201));
    await perform(actions.fetchMembersList(201));
    await new Promise(resolve => setTimeout(resolve, 1200));
    await waitFor(() => expect(requests('getTalkMessages')).toHaveLength(fetches));
    navigate.mockImplementation();
    currentScreen.mockRestore();
  });

  it('shows a message that a later one has overtaken, without moving the read mark back', async () => {
    const { dispatch, ids } = await start(201);
    const all = ids(201);
    const [earlier = 0, later = 0] = all.slice(-2);
    for (const id of [earlier, later]) dispatch(actions.deleteMessage(201, id));
    for (const id of [later, earlier]) dispatch(actions.handleNewSocketMessage(201, id, {}));
    await waitFor(() => expect(ids(201)).toEqual(all));
    expect(requests('setLastReadMessage').map(({ body }) => body)).toEqual([
      { talkId: '201', messageId: String(later) },
    ]);
  });

  it('replaces the users with a search that is sent while a further page loads', async () => {
    const { perform, getState, flags } = await start();
    await perform(actions.fetchUsersList());
    await perform(actions.loadMoreUsers('', getState().community.users.lastShownUser));
    expect(usersListSelector(getState())).toHaveLength(40);
    await perform(
      actions.loadMoreUsers('', getState().community.users.lastShownUser),
      actions.searchUser('jonas'),
    );
    expect(usersListSelector(getState())).toMatchObject([{ userId: 43, roleName: 'Learner' }]);
    expect(flags()['community/USERS_HAS_LOADED_ALL']).toBe(true);
  });
});

describe('writing', () => {
  it('escapes a post, and keeps the text of direct messages out of analytics', async () => {
    const { perform } = await start(201);
    await perform(actions.postMessage(201, '<b>1\n2', jest.fn(), 2007));
    await perform(actions.postMessage(241, 'secret', jest.fn()));
    expect(requests('postMessage').map(({ body }) => body)).toEqual([
      { talkId: '201', messageContent: '<p>&lt;b&gt;1<br>2</p>', answeredMessageId: '2007' },
      { talkId: '241', messageContent: '<p>secret</p>' },
    ]);
    expect(logEvent.mock.calls.map(([, properties]) => properties)).toEqual([
      { context: '<b>1\n2', has_picture: false, has_video: false },
      { has_picture: false, has_video: false },
    ]);
  });

  it('fails a post whose response has no message id', async () => {
    const { perform, ids } = await start(201);
    const onSuccess = jest.fn();
    disturb('postMessage', { reply: json({ insertedMessage: {} }) });
    await perform(actions.postMessage(201, 'Hello', onSuccess));
    expect([ids(201).at(-1), onSuccess.mock.calls.length, toasts]).toEqual([2007, 0, [FAILURE]]);
  });

  it('finishes a post after another talk was opened', async () => {
    const { perform, ids } = await start(201);
    const onSuccess = jest.fn();
    await perform(actions.postMessage(201, 'Late', onSuccess), actions.fetchTalk(203));
    expect(onSuccess).toHaveBeenCalledTimes(1);
    expect(ids(201).at(-1)).toBe(5001);
  });

  it.each([false, true])(
    'refreshes when a newer message overtook the post (refresh fails: %s)',
    async drop => {
      const { perform, ids } = await start(201);
      const onSuccess = jest.fn();
      disturb('getTalkMessages', { drop });
      await perform(actions.postMessage(201, 'Mine', onSuccess), actions.storeInsertedMessage(201, 5002, {}));
      expect([ids(201).includes(5001), onSuccess.mock.calls.length, toasts]).toEqual([!drop, 1, []]);
    },
  );

  it('posts nothing after a failed upload', async () => {
    const { perform, flags } = await start(201);
    const file = (tempId: string) =>
      ({ tempId, uri: 'file:///a.JPG', name: 'a', type: 'image' }) as PendingAttachment;
    const send = jest
      .spyOn(ApiClient, 'sendWithToken')
      .mockResolvedValueOnce({ code: 200, response: { fileId: 1 } })
      .mockResolvedValueOnce({ code: 200, response: {} });
    await perform(actions.postMessage(201, '', jest.fn(), null, ['a', 'b', 'c'].map(file)));
    expect(send).toHaveBeenCalledTimes(2);
    send.mockRestore();
    expect(flags()).toMatchObject({
      TALK_201_UPLOAD_FILE_a_LOADED: true,
      TALK_201_UPLOAD_FILE_b_ERROR: true,
    });
    expect(toasts).toEqual([FAILURE]);
  });

  it('runs overlapping deletions to their end, each once', async () => {
    const { perform, ids } = await start(201);
    await perform(actions.postMessage(201, 'Oops', jest.fn()));
    await perform(...[2006, 2006, 5001].map(id => actions.postDeleteMessage(201, id)));
    expect(requests('deleteMessage')).toHaveLength(2);
    expect(ids(201)).toEqual([2001, 2002, 2003, 2004, 2005, 2007]);
  });

  it('keeps only the listed files after an edit', async () => {
    const { perform, getState } = await start(211);
    await perform(actions.postUpdatedMessage(211, 2042, '<p><b>New</b></p>', [{ id: 20421, type: 'image' }]));
    const { content, files } = messageSelector(getState(), 2042);
    expect([content, Object.keys(files ?? {})]).toEqual(['<p><b>New</b></p>', ['20421']]);
  });

  const changesOfMessage = [
    ['editMessage', actions.postUpdatedMessage(201, 2006, '<p>New</p>', []), /edited/],
    ['deleteMessage', actions.postDeleteMessage(201, 2006), /deleted/],
  ] as const;

  it.each(changesOfMessage)(
    'takes a blank response to %s for a success only if the message changed',
    async (name, action, text) => {
      const { perform, getState } = await start(201);
      const before = messageSelector(getState(), 2006);
      for (const body of [{}, false]) {
        disturb(name, { reply: json(body) });
        await perform(action);
        expect(messageSelector(getState(), 2006)).toBe(before);
      }

      const { sendWithToken } = ApiClient;
      jest.spyOn(ApiClient, 'sendWithToken').mockImplementationOnce(async (...request) => ({
        ...(await sendWithToken(...request)),
        response: null,
      }));
      await perform(action);
      expect(toasts).toEqual([FAILURE, FAILURE, expect.stringMatching(text)]);
    },
  );

  it.each(changesOfMessage)(
    'takes a blank response to %s for a success if the message cannot be read back',
    async (name, action, text) => {
      const { perform } = await start(201);
      disturb(name, { reply: json({}) });
      disturb('getTalkMessages', { drop: true });
      await perform(action);
      expect(toasts).toEqual([expect.stringMatching(text)]);
    },
  );

  it('shows a reaction until its request fails, whatever a refresh brings meanwhile', async () => {
    const { dispatch, perform, getState } = await start(201);
    const reaction = () => messageSelector(getState(), 2007).usersReactions?.items[3];
    const release = hold('reactMessage', { drop: true });
    dispatch(actions.reactToMessage(2007, 3, 201));
    await perform(actions.refreshTalk(201));
    expect(reaction()).toMatchObject({ nbReactions: 3, reacted: true });
    release();
    await waitFor(() => expect(toasts).toEqual([FAILURE]));
    expect(reaction()).toMatchObject({ nbReactions: 2, reacted: false });
    expect(requests('reactMessage')[0]?.body).toMatchObject({ socket_id: '' });
  });
});

describe('direct messages', () => {
  it('opens an existing talk without a request, and creates a missing one once', async () => {
    const { dispatch, getState } = await start(201);
    dispatch(actions.createTalk(43));
    await waitFor(() => expect(currentTalkIdSelector(getState())).toBe(241));
    dispatch(actions.createTalk(101));
    dispatch(actions.createTalk(101));
    await waitFor(() => expect(currentTalkIdSelector(getState())).toBe(244));
    expect(requests('createDirectMessageTalk')).toMatchObject([{ body: { userIdsImploded: '42,101' } }]);
    expect(navigate).toHaveBeenLastCalledWith(
      'Talk1',
      expect.objectContaining({ title: 'Ingrid Solberg' }),
      false,
    );
  });

  it('stays busy until a created talk is in the menu, and does not open it for a learner who left', async () => {
    const { dispatch, perform, flags, getState } = await start(201);
    const isOnTop = () => requests('getLeftSideBar').length < 2;
    jest.spyOn(currentRoute, 'rememberRoute').mockReturnValueOnce(isOnTop);
    navigate.mockClear();
    dispatch(actions.createTalk(101));
    await waitFor(() => expect(flags()['community/userId:101/CREATE_TALK_LOADING']).toBe(false));
    expect(talkSelector(getState(), 244)).toBeDefined();
    await perform();
    expect(navigate).not.toHaveBeenCalled();
  });

  it('keeps a created talk in the menu when an earlier refresh ends', async () => {
    const { dispatch, perform, getState } = await start(201);
    const release = hold('getLeftSideBar');
    dispatch(actions.refreshMenu());
    await waitFor(() => expect(requests('getLeftSideBar')).toHaveLength(2));
    dispatch(actions.createTalk(101));
    await waitFor(() => expect(currentTalkIdSelector(getState())).toBe(244));
    release();
    await perform();
    expect(directTalkIdsSelector(getState())).toContain(244);
  });

  it('opens a conversation that the menu does not list', async () => {
    const { perform, getState } = await start(201);
    disturb('createDirectMessageTalk', { reply: json({ talkId: '77' }) });
    await perform(actions.startConversation(105, 201));
    expect(getState().communitynav).toMatchObject({
      currentTalkId: 77,
      currentBoardId: 51,
      currentEntityId: 5,
    });
  });

  it("opens a notification's conversation only after a slow start", async () => {
    const { dispatch, getState } = await start();
    const currentScreen = jest.spyOn(NavigationService, 'getCurrentScreen').mockReturnValue('Loading');
    disturb('getLeftSideBar', { delay: 1000 });
    dispatch(redirectUserToDM('242'));
    dispatch(actions.initCommunity());
    await waitFor(() => expect(currentTalkIdSelector(getState())).toBe(242));
    currentScreen.mockRestore();
    expect(navigate.mock.calls.map(([, params]) => params)).toMatchObject([
      { talkId: 201 },
      { talkId: 242, boardId: 51 },
    ]);
  });

  it("opens a listed conversation's notification while the menu is still refreshed", async () => {
    const { dispatch, getState } = await start(201);
    const currentScreen = jest.spyOn(NavigationService, 'getCurrentScreen').mockReturnValue('Talk1');
    const release = hold('getLeftSideBar');
    dispatch(redirectUserToDM('242'));
    await waitFor(() => expect(currentTalkIdSelector(getState())).toBe(242), { timeout: 3000 });
    expect(getState().flags.COMMUNITY_REFRESHING).toBe(true);
    currentScreen.mockRestore();
    release();
  });
});

describe('a realtime authorization', () => {
  const refuse = () =>
    sandbox.control.disturb({
      path: '/communitysockets/authenticate',
      reply: new Reply('{"error":"access_denied"}', 'application/json', 403),
      times: 2,
    });
  const authorize = (onDone: jest.Mock) =>
    actions.authorizeTalkChannel({ talkId: 201, socketId: '1.1', channelName: 'presence-talk-201', onDone });
  const getSocketId = jest.spyOn(communitySocket, 'getSocketId');
  beforeEach(() => void getSocketId.mockReturnValue('1.1'));
  afterAll(() => getSocketId.mockRestore());

  it('is repeated after a failure while its connection lasts', async () => {
    const { dispatch, perform } = await start(201);
    const authorizations = () => sandbox.control.requests('/communitysockets/authenticate').length;
    const fail = async (onDone: jest.Mock) => {
      sandbox.control.disturb({ path: '/communitysockets/authenticate', drop: true });
      const count = authorizations();
      dispatch(authorize(onDone));
      await waitFor(() => expect(authorizations()).toBe(count + 1));
      await perform(actions.fetchMembersList(201));
    };
    const onDone = jest.fn();
    await fail(onDone);
    await waitFor(() => {
      dispatch(goOnline());
      expect(onDone).toHaveBeenCalled();
    });
    expect(onDone.mock.calls).toEqual([[null, expect.objectContaining({ auth: expect.any(String) })]]);

    const onLost = jest.fn();
    await fail(onLost);
    getSocketId.mockReturnValue('2.2');
    dispatch(goOnline());
    await perform(actions.fetchMembersList(201));
    expect(authorizations()).toBe(3);
    expect(onLost).not.toHaveBeenCalled();
  });

  it('signs out, if refused, only if the tokens cannot be refreshed', async () => {
    const { dispatch, sent } = await start();
    const onDone = jest.fn();
    refuse();
    dispatch(authorize(onDone));
    await waitFor(() => expect(onDone).toHaveBeenCalledWith(new Error('access_denied'), null));
    expect(sent(logOut)).toEqual([]);

    refuse();
    sandbox.control.revokeTokens();
    dispatch(authorize(onDone));
    await waitFor(() => expect(sent(logOut)).toHaveLength(1));
  });

  it('ends the start of the company socket if refused', async () => {
    const { dispatch, perform, sent } = await start();
    const statuses = () => sandbox.control.requests('/communitysockets').map(({ status }) => status);
    refuse();
    dispatch(actions.initSocketIO());
    await waitFor(() => expect(statuses()).toEqual([403, 403]));
    await perform(actions.refreshMenu());
    dispatch(goOnline());
    await perform(actions.refreshMenu());
    expect(statuses()).toHaveLength(2);
    expect(sent(logOut)).toEqual([]);
  });
});

describe('company socket', () => {
  class FakeSocket extends EventEmitter {
    io = Object.assign(new EventEmitter(), { off: jest.fn() });
    disconnect = jest.fn();
    off = () => this;
  }
  const sockets: FakeSocket[] = [];

  beforeEach(() => {
    sockets.length = 0;
    const connect = () => sockets[sockets.push(new FakeSocket()) - 1];
    jest.spyOn(realtime, 'loadSocketClient').mockResolvedValue(connect as unknown as typeof io);
  });

  it('keeps listening through a failed counts request and malformed events', async () => {
    const { dispatch, getState } = await start();
    dispatch(actions.initSocketIO());
    await waitFor(() => expect(sockets).toHaveLength(1));
    const [socket] = sockets;
    const alert = 'community-post-message-alert';
    const deletion = 'community-delete-message-alert';

    disturb('getTotalUnreadMessagesCount', { drop: true });
    socket?.io.emit('reconnect');
    socket?.emit('connect_error', new Error('websocket error'));
    for (const payload of [null, { event: 'event_connected' }, { event: 'event_online', message: {} }]) {
      socket?.emit('message', payload);
      socket?.emit(alert, payload);
    }
    socket?.emit('message', { event: 'event_connected', message: { onlineUsers: [7, '8'] } });
    socket?.emit('platform-user-offline', { event: 'event_offline', message: { userId: 8 } });
    socket?.emit(alert, { message: { eventname: alert, idtalk: '202' } });
    socket?.emit(deletion, { message: { eventname: deletion, idtalk: '241' } });

    await waitFor(() =>
      expect(getState().community.talks.unreadMessagesCount).toMatchObject({ 202: 3, 241: 0 }),
    );
    expect(getState().community.usersOnline).toEqual(['7']);
    expect(socket?.disconnect).not.toHaveBeenCalled();
    dispatch(actions.closeSocketIO());
    expect(socket?.disconnect).toHaveBeenCalled();
  });

  it('fetches the menu for unread talks that it does not list, but only once for each', async () => {
    const { dispatch, perform, getState } = await start();
    disturb('getLeftSideBar', { reply: json({ communityEntities: [] }) });
    await perform(actions.initCommunity());
    dispatch(actions.initSocketIO());
    await waitFor(() => expect(sockets).toHaveLength(1));
    const receive = (idtalk: number) => {
      const eventname = 'community-post-message-alert';
      sockets[0]?.emit(eventname, { message: { eventname, idtalk } });
    };
    await waitFor(() => expect(directTalkIdsSelector(getState())).toContain(241));
    expect(requests('getLeftSideBar')).toHaveLength(2);

    disturb('getLeftSideBar', { drop: true });
    receive(998);
    await waitFor(() => expect(console.warn).toHaveBeenCalled());
    for (const talkId of [998, 999, 241]) receive(talkId);
    await waitFor(() => expect(requests('getLeftSideBar')).toHaveLength(5));
    for (const talkId of [998, 999, 241]) receive(talkId);
    await perform(actions.refreshMenu());
    expect(requests('getLeftSideBar')).toHaveLength(6);
  });

  it('lists an old conversation once a message arrives in it, also if it had an unread one', async () => {
    const { dispatch, perform, getState } = await start();
    const oldTalk = 300;
    const menu = (lastMessageDate: string) => {
      const recent = Array.from({ length: 20 }, (_, index) => ({ id: index + 1, createdate: '2026-01-02' }));
      const talks = [...recent, { id: oldTalk, lastMessageDate }];
      return json({ communityEntities: [{ id: 5, boards: [{ id: 51, talks }] }] });
    };
    disturb('getLeftSideBar', { reply: menu('2026-01-01'), times: 3 });
    await perform(actions.initCommunity());
    dispatch(actions.incrementUnreadMessagesCountsCount({ [oldTalk]: 1 }));
    await waitFor(() => expect(requests('getLeftSideBar')).toHaveLength(2));
    await perform(actions.refreshMenu());
    expect(directTalkIdsSelector(getState())).not.toContain(oldTalk);

    disturb('getLeftSideBar', { reply: menu('2026-01-03') });
    dispatch(actions.incrementUnreadMessagesCount(oldTalk));
    await waitFor(() => expect(directTalkIdsSelector(getState())[0]).toBe(oldTalk));
  });

  it('shows nobody as online before the socket has said so, or while offline', async () => {
    const { dispatch, getState } = await start();
    const isOnline = () => isUserOnlineSelector(getState(), 7);
    dispatch(actions.storeOnlineUsers([7]));
    dispatch(storeConnectionState(false));
    expect(isOnline()).toBe(false);
    dispatch(storeConnectionState(true));
    expect(isOnline()).toBe(true);
    dispatch(actions.initSocketIO());
    expect(isOnline()).toBe(false);
  });

  it('authenticates again after a dropped request', async () => {
    const { dispatch } = await start();
    sandbox.control.disturb({ path: '/communitysockets/authenticateSocket', drop: true });
    dispatch(actions.initSocketIO());
    await waitFor(() => {
      dispatch(goOnline());
      expect(sockets).toHaveLength(1);
    });
    expect(sandbox.control.requests('/communitysockets')).toHaveLength(2);
    dispatch(actions.closeSocketIO());
  });

  it('switches to the older client for a server that runs Socket.IO 2', async () => {
    // React Native's own needs a native module.
    Object.assign(globalThis, { WebSocket });
    const [io, io2] = [jest.requireActual('socket.io-client').io, jest.requireActual('socket.io-client-2')];
    jest.spyOn(realtime, 'loadSocketClient').mockResolvedValue(io);
    jest.spyOn(realtime, 'loadSocketClient2').mockResolvedValue(io2);
    const server = createServer().listen(0, '127.0.0.1').unref();
    await once(server, 'listening');
    jest.replaceProperty(envSettings, 'SOCKET_IO_HOST', 'http://127.0.0.1');
    jest.replaceProperty(envSettings, 'SOCKET_IO_PORT', String((server.address() as AddressInfo).port));
    const company = jest.requireActual('socket.io-2')(server).of('/company_1');
    const connected = () => Object.keys(company.connected);
    const queries: object[] = [];
    company.on('connection', ({ handshake }: Socket) => queries.push(handshake.query));

    const { dispatch, getState } = await start();
    dispatch(actions.initSocketIO());
    await waitFor(() => expect(queries).toHaveLength(2));
    expect(queries[1]).toMatchObject({
      redisResourceKey: 'community:access',
      authSignature: expect.any(String),
      userId: '42',
      redisResourceSetName: 'talks',
      socketIoAuthKey: envSettings.SOCKET_IO_AUTH_KEY,
    });
    await waitFor(() => expect(connected()).toHaveLength(1));
    company.emit('message', { event: 'event_connected', message: { onlineUsers: [7] } });
    await waitFor(() => expect(getState().community.usersOnline).toEqual(['7']));

    dispatch(actions.closeSocketIO());
    await waitFor(() => expect(connected()).toEqual([]));
  });

  it('returns to the current client if the older one cannot reconnect, as after an upgrade', async () => {
    const { dispatch } = await start();
    const connect2 = jest.fn(() => sockets[sockets.push(new FakeSocket()) - 1]);
    jest.spyOn(realtime, 'loadSocketClient2').mockResolvedValue(connect2 as unknown as typeof io);
    dispatch(actions.initSocketIO());
    await waitFor(() => expect(sockets).toHaveLength(1));
    sockets[0]?.emit('connect_error', new Error('a Socket.IO server in v2.x'));
    await waitFor(() => expect(connect2).toHaveBeenCalledTimes(1));
    sockets[1]?.io.emit('reconnect_failed');
    await waitFor(() => expect(sockets).toHaveLength(3));
    expect(connect2).toHaveBeenCalledTimes(1);
    expect(sockets.map(({ disconnect }) => disconnect.mock.calls.length)).toEqual([1, 1, 0]);
    dispatch(actions.closeSocketIO());
    expect(sockets[2]?.disconnect).toHaveBeenCalled();
  });

  it('ends a start on sign-out', async () => {
    const { dispatch } = await start();
    dispatch(actions.initSocketIO());
    dispatch(actions.closeSocketIO());
    await waitFor(() => expect(requests('getTotalUnreadMessagesCount')[0]?.status).toBe(200));
    await (await start()).perform(actions.refreshMenu());
    expect(sandbox.control.requests('/communitysockets')).toEqual([]);
  });
});
