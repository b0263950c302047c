import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  DeviceEventEmitter,
  Dimensions,
  Keyboard,
  KeyboardAvoidingView,
  LayoutAnimation,
  View,
} from 'react-native';

import { ApiClient } from '#/core/api/ApiClient';
import { redirectUserToDM } from '#/core/navigation/communityRedirect';
import { NavigationService } from '#/core/navigation/NavigationService';
import { mediaPicker, type PickedMedia } from '#/core/services/MediaPicker';
import { clearStore } from '#/core/session/authActions';
import { storeConnectionState } from '#/core/store/connection';
import * as avatars from '#/kit/images/Avatar';
import { metrics } from '#/kit/theme/metrics';

import { Reply } from '../../../../sandbox/http/reply';
import { renderNavigator, renderScreen } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import {
  fetchTalk,
  fetchUsersList,
  initCommunity,
  startConversation,
  storeInsertedMessage,
  storeMessages,
  updateReactions,
} from '../actions';
import { MessageComposer } from '../components/talk/MessageComposer';
import { onTalkPress } from '../navActions';
import { communitySocket } from '../realtime/communitySocket';
import { currentTalkIdSelector } from '../selectors/menu';
import { usersListSelector } from '../selectors/views';

jest.mock('#/kit/images/Avatar', () => ({ Avatar: jest.fn(() => null) }));

const sandbox = startTestSandbox();
const fetches = () => sandbox.control.requests('/communities/getTalkMessages').length;
const composer = () => screen.getByPlaceholderText('Write your message...');

async function openCommunity() {
  const app = await renderScreen('Loading');
  const untilLoaded = async (talkId: number, text: string | RegExp) => {
    await screen.findByText(text);
    await waitFor(() => expect(app.store.getState().flags[`TALK_${talkId}_LOADING`]).toBe(false));
  };
  await untilLoaded(201, /pitches itself/);
  const openTalk = (talkId: number, text: string | RegExp) => {
    app.store.dispatch(onTalkPress(talkId, 13, 1));
    return untilLoaded(talkId, text);
  };
  return { ...app, openTalk };
}

it('offers another try when the community is first opened offline', async () => {
  const app = await startSignedIn();
  app.store.dispatch(storeConnectionState(false));
  await renderNavigator(app).open('Loading');
  const retry = await screen.findByRole('button', { name: 'Retry' });
  app.store.dispatch(storeConnectionState(true));
  fireEvent.press(retry);
  await screen.findByText(/pitches itself/);
});

it("keeps the menu's rows clear of the notch", async () => {
  await openCommunity();
  const insets = { top: 0, right: 59, bottom: 21, left: 59 };
  const frame = { x: 0, y: 0, width: 852, height: 393 };
  screen.UNSAFE_root.findAll(({ type, props }) => typeof type === 'string' && props.onInsetsChange).forEach(
    provider => fireEvent(provider, 'insetsChange', { nativeEvent: { frame, insets } }),
  );
  const menu = screen.getByLabelText('Community', { includeHiddenElements: true });
  expect(menu).toHaveStyle({ paddingStart: 59 });
});

const bind = jest.spyOn(communitySocket, 'bindEventOnTalkChannel');
/** Reports that the channel of the talk that was opened last is connected. */
const subscribe = () =>
  bind.mock.calls.findLast(([, event]) => event === 'pusher:subscription_succeeded')?.[2]({});

it('fetches the open talk whenever its channel is connected', async () => {
  await openCommunity();
  for (const count of [2, 3]) {
    subscribe();
    await waitFor(() => expect(fetches()).toBe(count));
  }
});

it('opens a stored talk when the community is first opened offline, and fetches it later', async () => {
  const app = await startSignedIn();
  app.store.dispatch(initCommunity());
  app.store.dispatch(fetchTalk(201));
  await waitFor(() => expect(fetches()).toBe(1));
  await waitFor(() => expect(app.store.getState().flags.TALK_201_LOADING).toBe(false));
  app.store.dispatch(storeConnectionState(false));
  await renderNavigator(app).open('Forum');
  await screen.findByText(/pitches itself/);
  app.store.dispatch(storeConnectionState(true));
  subscribe();
  await waitFor(() => expect(fetches()).toBe(2));
});

it('loads the menu with a talk that a notification opened after a failed start', async () => {
  const app = await startSignedIn();
  app.store.dispatch(storeConnectionState(false));
  const { open, toasts } = renderNavigator(app);
  await open('Forum');
  app.store.dispatch(redirectUserToDM('241'));
  await waitFor(() => expect(currentTalkIdSelector(app.store.getState())).toBe(241));
  const retry = await screen.findByRole('button', { name: 'Retry' });
  expect(sandbox.control.requests('/communities/')).toEqual([]);
  app.store.dispatch(storeConnectionState(true));
  fireEvent.press(retry);
  await screen.findByText('Climbing on Tuesday?');
  expect(await screen.findByText('Gear talk', { includeHiddenElements: true })).toBeTruthy();
  expect(toasts).toEqual([]);
});

/** A notification's conversation that isn't in the menu waits for it. */
const UNLISTED_TALK = '999';

it("opens only the last notification's talk, and only while the community is on top", async () => {
  const { store, open, currentRoute } = await openCommunity();
  store.dispatch(redirectUserToDM('242'));
  store.dispatch(redirectUserToDM('241'));
  await screen.findByText('Climbing on Tuesday?');
  expect(fetches()).toBe(2);

  fireEvent.changeText(composer(), 'Draft');
  const closeMenu = jest.spyOn(NavigationService, 'closeDrawer');
  store.dispatch(redirectUserToDM('241'));
  await waitFor(() => expect(fetches()).toBe(3));
  expect(composer()).toHaveDisplayValue('Draft');
  expect(closeMenu).toHaveBeenCalledTimes(1);

  const menuRequests = () => sandbox.control.requests('/communities/getLeftSideBar').length;
  const count = menuRequests();
  const release = sandbox.control.hold({ path: '/communities/getLeftSideBar' });
  store.dispatch(redirectUserToDM(UNLISTED_TALK));
  await waitFor(() => expect(menuRequests()).toBe(count + 1));
  await open('Settings');
  release();
  await waitFor(() => expect(store.getState().flags.COMMUNITY_REFRESHING).toBe(false));
  expect([currentRoute()?.name, currentTalkIdSelector(store.getState())]).toEqual(['Settings', 241]);
});

const fetchedTalks = () =>
  sandbox.control.requests('/communities/getTalkMessages').map(({ query }) => query.talkId);
/** As a tapped notification does. */
const openNotification = ({ store }: Awaited<ReturnType<typeof startSignedIn>>, talkId: string) =>
  act(async () => {
    NavigationService.navigate('Forum');
    store.dispatch(redirectUserToDM(talkId));
  });

it("fetches no other talk on the way to a notification's, which would mark it as read", async () => {
  const app = await startSignedIn();
  const { open } = renderNavigator(app);
  await openNotification(app, '241');
  await screen.findByText('Climbing on Tuesday?');
  expect(fetchedTalks()).toEqual(['241']);

  await open('Home');
  await openNotification(app, '242');
  await screen.findByText(/Thanks for covering/);
  expect(fetchedTalks()).toEqual(['241', '242']);

  // The talk that was open already shows at once.
  await open('Home');
  await openNotification(app, '242');
  await waitFor(() => expect(fetchedTalks()).toEqual(['241', '242', '242']));
  expect(app.store.getState().flags.COMMUNITY_REDIRECT_LOADING).toBe(true);
  await waitFor(() => expect(app.store.getState().flags.COMMUNITY_REDIRECT_LOADING).toBe(false));

  // The learner leaves before the talk opens.
  await open('Home');
  await openNotification(app, '241');
  await open('Home');
  await waitFor(() => expect(app.store.getState().flags.COMMUNITY_REDIRECT_LOADING).toBe(false));
  await open('Forum');
  await screen.findByText(/Thanks for covering/);
});

it.each([
  ['the menu', onTalkPress(203, 13, 1), 'No harm done!'],
  ['the menu as the current one', onTalkPress(201, 11, 1), /pitches itself/],
  ['the list of members', startConversation(43, 201), 'Climbing on Tuesday?'],
])('stays in a talk that is opened from %s while a notification opens its own', async (_, press, text) => {
  const app = await openCommunity();
  await app.open('Home');
  const menuRequests = () => sandbox.control.requests('/communities/getLeftSideBar').length;
  const count = menuRequests();
  const release = sandbox.control.hold({ path: '/communities/getLeftSideBar' });
  await openNotification(app, UNLISTED_TALK);
  await waitFor(() => expect(menuRequests()).toBe(count + 1));
  app.store.dispatch(press);
  await screen.findByText(text);
  fireEvent.changeText(composer(), 'Draft');
  release();
  await new Promise(resolve => setTimeout(resolve, 300));
  expect(composer()).toHaveDisplayValue('Draft');
  expect(fetchedTalks()).not.toContain(UNLISTED_TALK);
});

it('lists the stored colleagues offline, but searches only with a connection', async () => {
  const { store, open } = await openCommunity();
  store.dispatch(fetchUsersList());
  await waitFor(() => expect(usersListSelector(store.getState())).toHaveLength(20));
  store.dispatch(storeConnectionState(false));
  await open('Search', { title: 'Direct message', talkId: 201, boardId: 11, entityId: 1 });
  await screen.findByText('Anders Dahl');
  fireEvent.changeText(screen.getByPlaceholderText('Search'), 'priya');
  await screen.findByText('No Internet connection');
  store.dispatch(storeConnectionState(true));
  await screen.findByText('Priya Nair');
  expect(screen.getByPlaceholderText('Search')).toHaveDisplayValue('priya');
});

it('loads more colleagues although the first page lost a row', async () => {
  const { open } = await openCommunity();
  const path = '/communities/getUsersAvailableToOpenDirectMessage';
  const availableUsers = [{ id: 43, userId: '43', displayName: 'Jonas Brandt' }];
  const reply = new Reply(JSON.stringify({ availableUsers, lastShownUser: 43 }), 'application/json');
  sandbox.control.disturb({ path, reply });
  await open('Search', { title: 'Direct message', talkId: 201, boardId: 11, entityId: 1 });
  fireEvent(await screen.findByText('Jonas Brandt'), 'contentSizeChange', 0, 0);
  fireEvent.press(screen.getByText('+ LOAD MORE'));
  await waitFor(() => expect(sandbox.control.requests(path)[1]?.query.lastShownUser).toBe('43'));
});

it('closes the keyboard when a message is touched', async () => {
  await openCommunity();
  const closeKeyboard = jest.spyOn(Keyboard, 'dismiss');
  fireEvent.press(screen.getByText(/pitches itself/), { nativeEvent: { pageX: 9 } });
  expect(closeKeyboard).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Reply')).toBeNull();
});

it.each<[string, () => void]>([
  ['the keyboard', () => fireEvent.press(screen.getByText(/pitches itself/), { key: 'Enter' })],
  ['TalkBack', () => fireEvent.press(screen.getByText(/pitches itself/), { nativeEvent: {} })],
  ['VoiceOver', () => fireEvent(screen.getAllByText('Jonas Brandt')[0]!, 'accessibilityTap')],
])("opens a message's actions by %s", async (_, press) => {
  await openCommunity();
  press();
  await screen.findByText('Reply');
});

it('keeps the composer above the keyboard after the phone has been turned', async () => {
  await openCommunity();
  const offset = () => screen.UNSAFE_getByType(KeyboardAvoidingView).props.keyboardVerticalOffset;
  const upright = Dimensions.get('screen');
  const turned = { ...upright, width: upright.height, height: upright.width };
  const before = offset();
  act(() => Dimensions.set({ window: turned, screen: turned }));
  expect(offset()).toBe(metrics.getScreenOffset());
  act(() => Dimensions.set({ window: upright, screen: upright }));
  expect(offset()).toBe(before);
});

it('does not animate the layout of other screens, whose dialogs scroll to a field as soon as they shrink', async () => {
  const { open } = await openCommunity();
  const animate = jest.spyOn(LayoutAnimation, 'configureNext').mockImplementation();
  const [area] = screen.UNSAFE_getByType(KeyboardAvoidingView).findAllByType(View);
  const layout = { x: 0, y: 0, width: 390, height: 700 };
  fireEvent(area!, 'layout', { nativeEvent: { layout }, persist() {} });
  const openKeyboard = (height: number) =>
    act(async () =>
      DeviceEventEmitter.emit('keyboardWillShow', {
        duration: 250,
        easing: 'keyboard',
        endCoordinates: { screenX: 0, screenY: 844 - height, width: 390, height },
      }),
    );
  await openKeyboard(300);
  expect(animate).toHaveBeenCalledTimes(1);
  await open('Catalog');
  await openKeyboard(340);
  expect(animate).toHaveBeenCalledTimes(1);
  animate.mockRestore();
});

it("clears a talk's draft when its route is reused, and drops a late picker result", async () => {
  const { openTalk, currentRoute } = await openCommunity();
  const route = currentRoute()?.name;
  const picks: ((media: PickedMedia) => void)[] = [];
  const photo: PickedMedia = { uri: 'file:///private.jpg', name: 'private.jpg', type: 'image' };
  jest
    .spyOn(mediaPicker, 'launchCamera')
    .mockImplementation(() => new Promise(resolve => picks.push(resolve)));
  for (const count of [1, 2]) {
    fireEvent.press(await screen.findByLabelText('Upload a photo or a video'));
    fireEvent.press(await screen.findByText('Take a photo'));
    await waitFor(() => expect(picks).toHaveLength(count));
  }
  picks[0]?.(photo);
  await screen.findByLabelText('Remove');
  // The second one is still open.
  expect(screen.UNSAFE_getByType(MessageComposer).props.isPicking).toBe(true);
  fireEvent(screen.getByText(/pitches itself/), 'longPress');
  fireEvent.press(await screen.findByText('Reply'));
  await screen.findByLabelText('Cancel');

  await openTalk(203, 'No harm done!');
  await openTalk(205, /Samples arrive/);
  expect(currentRoute()?.name).toBe(route);
  picks[1]?.(photo);
  fireEvent.changeText(composer(), 'Hello');
  fireEvent.press(await screen.findByRole('button', { name: 'Send', disabled: false }));

  await screen.findByText('Hello');
  const posts = sandbox.control.requests('/communities/postMessage');
  expect(posts.map(({ body }) => body)).toEqual([{ talkId: '205', messageContent: '<p>Hello</p>' }]);
});

it('keeps the reply and the photo that were begun during a slow post, and the keyboard of other fields', async () => {
  await openCommunity();
  const beginReply = async () => {
    fireEvent(screen.getAllByText(/pitches itself/)[0]!, 'longPress');
    fireEvent.press(await screen.findByText('Reply'));
    await screen.findByLabelText('Cancel');
  };
  const draft = () => screen.UNSAFE_getByType(MessageComposer).props;
  const send = async () =>
    fireEvent.press(await screen.findByRole('button', { name: 'Send', disabled: false }));

  await beginReply();
  fireEvent.changeText(composer(), 'Hello');
  const release = sandbox.control.hold({ path: '/communities/postMessage' });
  await send();
  await beginReply();
  const photo: PickedMedia = { uri: 'file:///new.jpg', name: 'new.jpg', type: 'image' };
  jest.spyOn(mediaPicker, 'launchCamera').mockResolvedValue(photo);
  fireEvent.press(screen.getByLabelText('Upload a photo or a video'));
  fireEvent.press(await screen.findByText('Take a photo'));
  await screen.findByLabelText('Remove');
  const closeKeyboard = jest.spyOn(Keyboard, 'dismiss').mockClear();
  const blur = jest.spyOn(draft().inputRef.current!, 'blur').mockClear();
  release();
  await screen.findByText('Hello');
  await waitFor(() => expect(composer()).toHaveDisplayValue(''));
  expect(draft()).toMatchObject({ currentReplyMessageId: 2007, attachments: [{ name: 'new.jpg' }] });
  expect([blur.mock.calls.length, closeKeyboard.mock.calls.length]).toEqual([1, 0]);

  const upload = jest
    .spyOn(ApiClient, 'sendWithToken')
    .mockResolvedValueOnce({ code: 200, response: { fileId: 1 } });
  const reply = new Reply('{"insertedMessage":{"id":6000}}', 'application/json');
  sandbox.control.disturb({ path: '/communities/postMessage', reply });
  await send();
  await waitFor(() => expect(draft()).toMatchObject({ currentReplyMessageId: null, attachments: [] }));
  upload.mockRestore();
});

it('gives the text of a failed post back, once, when its talk next shows', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const { openTalk, toasts } = await openCommunity();
  const release = sandbox.control.hold({ path: '/communities/postMessage', drop: true });
  fireEvent.changeText(composer(), 'A long story');
  fireEvent.press(await screen.findByRole('button', { name: 'Send', disabled: false }));
  // Unmounting it would throw a screen reader out of the composer.
  expect(await screen.findByRole('button', { name: 'Send' })).toBeDisabled();

  // The third talk reuses the first one's route.
  const leave = async () => {
    await openTalk(203, 'No harm done!');
    await openTalk(205, /Samples arrive/);
  };
  await leave();
  release();
  await waitFor(() => expect(toasts).toEqual([expect.stringContaining('went wrong')]));
  expect(composer()).toHaveDisplayValue('');

  await openTalk(201, /pitches itself/);
  expect(composer()).toHaveDisplayValue('A long story');
  fireEvent.changeText(composer(), '');
  await leave();
  await openTalk(201, /pitches itself/);
  expect(composer()).toHaveDisplayValue('');
  warn.mockRestore();
});

it('does not show a sent text again in the route that its first post failed from', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const { store } = await openCommunity();
  const send = async () =>
    fireEvent.press(await screen.findByRole('button', { name: 'Send', disabled: false }));
  const isPosting = () => store.getState().flags.TALK_201_POST_MESSAGE_LOADING;
  // Both routes show the same talk, like after a visit to the user search.
  const switchRoute = async () => {
    const count = fetches();
    store.dispatch(onTalkPress(201, 11, 1, true));
    await waitFor(() => expect(fetches()).toBe(count + 1));
  };
  fireEvent.changeText(composer(), 'Said once');
  const release = sandbox.control.hold({
    path: '/communities/postMessage',
    reply: new Reply('', 'text/plain', 500),
  });
  await send();
  await switchRoute();
  release();
  await waitFor(() => expect(isPosting()).toBe(false));
  expect(composer()).toHaveDisplayValue('Said once');
  await send();
  await screen.findByText('Said once');
  await switchRoute();
  expect(composer()).toHaveDisplayValue('');
  warn.mockRestore();
});

it('keeps a half-typed message for its talk until it is sent, wherever the learner goes', async () => {
  const app = await openCommunity();
  const { store, openTalk, open } = app;
  const visitOthers = async () => {
    for (const [talkId, text] of [
      [203, 'No harm done!'],
      [205, /Samples arrive/],
    ] as const) {
      await openTalk(talkId, text);
      expect(composer()).toHaveDisplayValue('');
    }
  };
  const comeBack = () => openTalk(201, /pitches itself/);
  fireEvent.changeText(composer(), 'Half a');
  await visitOthers();
  await comeBack();
  expect(composer()).toHaveDisplayValue('Half a');

  fireEvent.changeText(composer(), 'Half a sentence');
  await open('Home');
  // Swiping back would reveal it.
  expect(screen.getByDisplayValue('Half a sentence', { includeHiddenElements: true })).toBeTruthy();
  await openNotification(app, '241');
  await screen.findByText('Climbing on Tuesday?');
  await visitOthers();
  await comeBack();
  expect(composer()).toHaveDisplayValue('Half a sentence');

  const release = sandbox.control.hold({ path: '/communities/postMessage' });
  fireEvent.press(await screen.findByRole('button', { name: 'Send', disabled: false }));
  await open('Home');
  release();
  await waitFor(() => expect(store.getState().flags.TALK_201_POST_MESSAGE_LOADING).toBe(false));
  await open('Forum');
  expect(composer()).toHaveDisplayValue('');
  await visitOthers();
  await comeBack();
  expect(composer()).toHaveDisplayValue('');

  fireEvent.changeText(composer(), 'Private');
  act(() => void store.dispatch(clearStore()));
  await waitFor(() => expect(screen.queryByPlaceholderText('Write your message...')).toBeNull());
  expect(JSON.stringify(store.getState().flags)).not.toContain('Private');
});

it('reacts once to a double tap in the reaction picker', async () => {
  const { store } = await openCommunity();
  fireEvent(screen.getByText(/pitches itself/), 'longPress');
  const emoji = await screen.findByText(store.getState().community.allReactions[0]?.emoji ?? '');
  fireEvent.press(emoji);
  fireEvent.press(emoji);
  await waitFor(() => expect(sandbox.control.requests('/communities/reactMessage')[0]?.status).toBe(200));
  expect(sandbox.control.requests('/communities/reactMessage')).toHaveLength(1);
});

it('opens the default talk in place of one that the learner was removed from', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const { store, openTalk, open } = await openCommunity();
  const json = (body: unknown, status?: number) =>
    new Reply(JSON.stringify(body), 'application/json', status);
  // The app repeats a refused request with a renewed token.
  const refusal = { path: '/communities/getTalkMessages', reply: json({ error: 'denied' }, 403), times: 2 };

  // Still listed: it stays open.
  await openTalk(203, 'No harm done!');
  await open('Home');
  sandbox.control.disturb(refusal);
  await open('Forum');
  await waitFor(() => expect(sandbox.control.requests('/communities/getLeftSideBar')).toHaveLength(2));
  await screen.findByText('No harm done!');

  await open('Home');
  sandbox.control.disturb(refusal);
  const talks = [{ id: 201, name: 'General', board: 1 }];
  const communityEntities = [{ id: 1, boards: [{ id: 11, name: 'General', general: 1, talks }] }];
  sandbox.control.disturb({
    path: '/communities/getLeftSideBar',
    reply: json({ communityEntities }),
    times: 2,
  });
  await open('Forum');
  await screen.findByText(/pitches itself/);

  // Removed from the last one too, and then added again.
  await open('Home');
  sandbox.control.disturb(refusal);
  sandbox.control.disturb({
    path: '/communities/getLeftSideBar',
    reply: json({ communityEntities: [] }),
    times: 2,
  });
  await open('Forum');
  await screen.findByText("You don't have access to any talks");
  store.dispatch(onTalkPress(201, 11, 1));
  await screen.findByText(/pitches itself/);
  warn.mockRestore();
});

it('keeps a direct talk open that did not load and is too old for the menu', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const { openTalk, open, toasts } = await openCommunity();
  await openTalk(241, 'Climbing on Tuesday?');
  await open('Home');
  sandbox.control.disturb({ path: '/communities/getTalkMessages', drop: true });
  const reply = new Reply('{"communityEntities":[]}', 'application/json');
  sandbox.control.disturb({ path: '/communities/getLeftSideBar', reply });
  await open('Forum');
  await waitFor(() => expect(toasts).toHaveLength(1));
  await new Promise(resolve => setTimeout(resolve, 100));
  expect(screen.getByText('Climbing on Tuesday?')).toBeTruthy();
  warn.mockRestore();
});

it('stays active under the members list, and fetches again after another screen', async () => {
  const { open } = await openCommunity();
  fireEvent.changeText(composer(), 'Draft');

  await open('MembersList', { talkId: 201, entityId: 1 });
  await screen.findByText('OFFLINE');
  NavigationService.goBack();
  await screen.findByText(/pitches itself/);
  expect(fetches()).toBe(1);

  await open('AnsweredMessage', { talkId: 201, messageId: 2005 });
  await waitFor(() =>
    expect(screen.queryByText(/pitches itself/, { includeHiddenElements: true })).toBeNull(),
  );
  NavigationService.goBack();
  await waitFor(() => expect(fetches()).toBe(2));
  await waitFor(() => expect(composer()).toHaveDisplayValue('Draft'));
});

it('re-renders only what changed in a talk of 2,000 messages', async () => {
  const { dispatch } = (await openCommunity()).store;
  const list = Array.from({ length: 2000 }, (_, index) => index + 1);
  const usersReactions = { list: [], items: {} };
  const message = (id: number) => ({
    id,
    firstname: `Author ${id}`,
    content: `<p>Text ${id}</p>`,
    usersReactions,
  });
  const items = Object.fromEntries(list.map(id => [id, message(id)]));
  dispatch(storeMessages([{ id: 1, emoji: '😀' }], true, 201, list, items, true, false));
  await screen.findByText('Text 2000');

  // Every card renders an avatar, so this mock's calls show which cards rendered.
  const avatar = jest.mocked(avatars.Avatar);
  avatar.mockClear();
  fireEvent.changeText(composer(), 'a');
  dispatch(updateReactions(1999, 1, 7, 2, '', 'Name', true));
  await screen.findByLabelText('😀 1');
  dispatch(storeInsertedMessage(201, 2001, message(2001)));
  await screen.findByText('Text 2001');
  expect(avatar.mock.calls.map(([props]) => props.firstName)).toEqual(['Author 1999', 'Author 2001']);
});
