/*
 * Runs the start of the community in a rendered navigator against a sandbox server and checks
 * which talk opens, and when. Most tests hold the menu request, look at the screen while it is
 * pending, then release it and look again. The first group begins with a menu already in the
 * store, the second with a server that lists no talks. Request counts show whether something was
 * loaded twice or too early.
 */
import { act, screen, waitFor } from '@testing-library/react-native';

import { redirectUserToDM } from '#/core/navigation/communityRedirect';
import { NavigationService } from '#/core/navigation/NavigationService';

import { Reply } from '../../../../sandbox/http/reply';
import { renderNavigator } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { incrementUnreadMessagesCount, refreshMenu } from '../actions';
import { onTalkPress } from '../navActions';
import { fetchMenu } from '../sagas/menu';
import { loadTalk } from '../sagas/reading';

const sandbox = startTestSandbox();
const MENU = { path: '/communities/getLeftSideBar' };
const menuRequests = () => sandbox.control.requests(MENU.path).length;
const countRequests = () => sandbox.control.requests('/communities/getTalksUnreadMessagesCount').length;
const TALK = '/communities/getTalkMessages';
/**
 * The ids come from the query, so they are strings. A talk that is loaded twice appears twice, so
 * comparing with ['201'] also rules out a second load.
 */
const fetchedTalks = () => sandbox.control.requests(TALK).map(({ query }) => query.talkId);
const NO_TALKS = "You don't have access to any talks";
const GENERAL = /pitches itself/;

/** A menu with the given talks of one board. */
const menu = (...ids: number[]) => {
  const talks = ids.map(id => ({ id, name: `Talk ${id}` }));
  // Without ids the reply has no community at all, rather than a board with an empty list of
  // talks.
  const communityEntities = talks.length > 0 ? [{ id: 1, boards: [{ id: 13, name: 'Gear', talks }] }] : [];
  return new Reply(JSON.stringify({ communityEntities }), 'application/json');
};

/**
 * Signs in and renders the navigator, but leaves opening the forum to the tests, so that they can
 * set up the server first. `flags` reads the store on every call and never returns an old state.
 */
async function start() {
  const app = await startSignedIn();
  const screens = renderNavigator(app);
  const flags = () => app.store.getState().flags;
  // `toBe(false)` does not accept undefined, so this also keeps waiting while the flag has not
  // been written yet.
  const untilStarted = () => waitFor(() => expect(flags().COMMUNITY_LOADING).toBe(false));
  return { ...screens, flags, untilStarted };
}

// `void` keeps the hook from returning the spy, since Jest expects a hook to return a promise or
// nothing.
beforeEach(() => void jest.spyOn(console, 'warn').mockImplementation());

describe('with a stored menu', () => {
  async function startWithMenu() {
    const app = await start();
    // This is the first menu request, and the counts in the tests below include it.
    await app.run(fetchMenu).result;
    return app;
  }

  it('opens the default talk and the menu before the new menu arrives', async () => {
    const { open, flags, untilStarted } = await startWithMenu();
    // On release the held request is dropped instead of answered, so the start meets a failure
    // first.
    const release = sandbox.control.hold({ ...MENU, drop: true });
    await open('Forum');
    await screen.findByText(GENERAL);
    expect(screen.getByText('Gear talk', { includeHiddenElements: true })).toBeTruthy();
    expect(flags().COMMUNITY_LOADING).toBe(true);
    // The counts are those of the listed talks, and replace all others.
    expect(countRequests()).toBe(0);

    // A failed request is repeated, and the talk stays open.
    release();
    await untilStarted();
    await waitFor(() => expect(flags().COMMUNITY_ERROR).toBe(false));
    await waitFor(() => expect(countRequests()).toBe(1));
    // The request of `startWithMenu`, the dropped one and its repeat make 3.
    expect(menuRequests()).toBe(3);
    expect(screen.getByText(GENERAL)).toBeTruthy();
    // One load in total: neither the failure nor the new menu may fetch the open talk again.
    expect(fetchedTalks()).toEqual(['201']);
  });

  // The columns after the title are the talks of the new menu, the talk chosen before it arrives,
  // the text to wait for and the talks fetched, in order.
  it.each([
    ['stays in a talk that is no longer the first', [203, 201], undefined, GENERAL, ['201']],
    ['stays in a talk that was chosen meanwhile', [201, 203], 203, 'No harm done!', ['201', '203']],
    ['stays in an unlisted talk that has loaded', [203], undefined, GENERAL, ['201']],
  ])('%s', async (_, listed, chosen, text, fetched) => {
    const { open, store, untilStarted, currentRoute } = await startWithMenu();
    const release = sandbox.control.hold({ ...MENU, reply: menu(...listed) });
    await open('Forum');
    await screen.findByText(GENERAL);
    // The menu is still held here, so it arrives after the choice and must not undo it.
    if (chosen) await act(async () => store.dispatch(onTalkPress(chosen, 13, 1)));
    release();
    await untilStarted();
    await screen.findByText(text);
    // The talk fetched last has to be the open one: ['201', '203'] requires a `talkId` of 203, as
    // a number in the route.
    expect(currentRoute()?.params).toMatchObject({ talkId: Number(fetched.at(-1)) });
    expect(fetchedTalks()).toEqual(fetched);
  });

  it.each([
    ['opens the next talk', [203], 'No harm done!'],
    ['says that no talk is left', [], NO_TALKS],
  ])('%s if the learner was removed from the stored one', async (_, listed, text) => {
    const { open, run, toasts } = await startWithMenu();
    // Loaded before the 403 below is set up, so that the refusal meets a later request for a talk.
    await run(() => loadTalk(201)).result;
    const release = sandbox.control.hold({ ...MENU, reply: menu(...listed) });
    sandbox.control.disturb({ ...MENU, reply: menu(...listed), times: 2 });
    sandbox.control.disturb({ path: TALK, reply: new Reply('', 'text/plain', 403) });
    await open('Forum');
    // Awaited before `release`, so the text has to appear while the held menu request is still
    // unanswered.
    await screen.findByText(text);
    release();
    expect(toasts).toEqual([]);
  });

  it('does not call the learner back from another page', async () => {
    const { open, untilStarted, currentRoute } = await startWithMenu();
    const release = sandbox.control.hold({ ...MENU, reply: menu(203) });
    const releaseTalk = sandbox.control.hold({ path: TALK });
    await open('Forum');
    // Once the talk has been requested, the learner leaves in the middle of the start, with both
    // the menu and the talk pending.
    await waitFor(() => expect(fetchedTalks()).toEqual(['201']));
    await open('MembersList', { talkId: 201, entityId: 1 });
    release();
    await untilStarted();
    // Talk 201 is now missing from the menu and its messages are still held, yet the start may not
    // navigate away from the list of members.
    expect(currentRoute()?.name).toBe('MembersList');
    releaseTalk();
  });

  it('opens the talk that was asked for, or waits for it if it is new', async () => {
    const { open, untilStarted } = await startWithMenu();
    await open('Forum');
    await screen.findByText(GENERAL);
    await untilStarted();
    await open('Message', { messageId: 2071, isBoard: true });
    const release = sandbox.control.hold({ ...MENU, reply: menu(203, 205) });
    await open('Loading', { talkId: 203, boardId: 13, entityId: 1 });
    // Talk 203 has to show before `release`, so it does not wait for the held menu.
    await screen.findByText('No harm done!');
    release();
    await untilStarted();

    const releaseNext = sandbox.control.hold({ ...MENU, reply: menu(203, 204, 206) });
    // Earlier steps have sent menu requests too, so the count is compared with its value just
    // before this one.
    const count = menuRequests();
    await open('Loading', { talkId: 206, boardId: 13, entityId: 1 });
    // Without this wait, the `Loading` route could merely mean that the start had not begun.
    await waitFor(() => expect(menuRequests()).toBe(count + 1));
    expect(NavigationService.getCurrentScreen()).toBe('Loading');
    releaseNext();
    await waitFor(() => expect(fetchedTalks().at(-1)).toBe('206'));
  });

  it("opens no talk before a notification's", async () => {
    const { store, open } = await startWithMenu();
    const release = sandbox.control.hold(MENU);
    // Nothing is awaited between the two calls, and the menu is held, so the redirect is
    // dispatched before a new menu can arrive.
    await act(async () => {
      NavigationService.navigate('Forum');
      store.dispatch(redirectUserToDM('241'));
    });
    await waitFor(() => expect(menuRequests()).toBe(2));
    expect(NavigationService.getCurrentScreen()).toBe('Loading');
    release();
    await screen.findByText('Climbing on Tuesday?');
    // The default talk 201 must not be fetched on the way to 241.
    expect(fetchedTalks()).toEqual(['241']);
    await open('Home');
  });
});

describe('without talks', () => {
  async function startWithoutTalks() {
    const app = await start();
    // Set before the forum opens, so that the first menu request is the one that finds no talks.
    sandbox.control.disturb({ ...MENU, reply: menu() });
    await app.open('Forum');
    await screen.findByText(NO_TALKS);
    expect(menuRequests()).toBe(1);
    return app;
  }

  it.each([
    ['a message arrives', incrementUnreadMessagesCount(241)],
    ['the menu is pulled', refreshMenu()],
  ])('opens the first talk as soon as %s', async (_, action) => {
    const { store } = await startWithoutTalks();
    store.dispatch(action);
    await screen.findByText(GENERAL);
    // One request was made by `startWithoutTalks`, the other follows from the action.
    expect(menuRequests()).toBe(2);
  });

  it('looks for talks again, without a loader, when the learner returns', async () => {
    const { open, untilStarted } = await startWithoutTalks();
    // The first round answers with another empty menu, the second drops the request. Neither may
    // replace the text by a loader or an error.
    for (const how of [{ reply: menu() }, { drop: true }]) {
      await open('Home');
      const release = sandbox.control.hold({ ...MENU, ...how });
      await open('Forum');
      expect(screen.getByText(NO_TALKS)).toBeTruthy();
      release();
      await untilStarted();
      expect(screen.getByText(NO_TALKS)).toBeTruthy();
    }
    // The first start and one request in each of the two rounds make 3.
    expect(menuRequests()).toBe(3);
    await open('Home');
    await open('Forum');
    await screen.findByText(GENERAL);
  });
});
