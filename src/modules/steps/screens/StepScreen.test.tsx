/*
 * Opens steps in a test navigator and checks what the learner sees and what the store holds. The
 * sandbox plays the server, whose replies a test can hold, drop or replace. Tests that need stored
 * data or a lost connection sign in first, prepare the store and only then render the navigator;
 * the others go straight to the step. Some tests also lay the window out at a given size, to
 * compare the edges of views.
 */
import { setTimeout } from 'node:timers/promises';

import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Text } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

import { storeDocument } from '#/core/documents/documentActions';
import { NavigationService } from '#/core/navigation/NavigationService';
import { storeConnectionState } from '#/core/store/connection';
import { goOffline, goOnline } from '#/core/store/offlineQueue';
import { fetchStep, type StepBodyProps, storeStepOffline, storeSteps } from '#/modules/learning';
import { device } from '#/platform/device';
import { files } from '#/platform/files';

import { Reply } from '../../../../sandbox/http/reply';
import { layOutWindow } from '../../../../tests/unit/layOutWindow';
import { renderNavigator, renderScreen } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { fetchAndStoreStep } from '../sagas/fetchStep';
import { stepBodiesByType } from '../stepBodiesByType';

const sandbox = startTestSandbox();

const TEXT_STEP = { trainingId: 108, stepId: 10801, stepType: 'text', title: 'Heavy' };
/**
 * Longer than the testing library's default of one second. The helper below uses it for whatever
 * button it looks for, not just for the comments.
 */
const COMMENTS_WAIT = { timeout: 10_000 };

/**
 * Waits for the button, so it can directly follow an action that still loads something. A string
 * has to match the whole accessible name.
 */
const press = async (name: string) =>
  fireEvent.press(await screen.findByRole('button', { name }, COMMENTS_WAIT));

/** Replaces the text body with one that records its mounts and holds every navigation back. */
const mockSavingBody = () => {
  const mounts: number[] = [];
  const held: (() => void)[] = [];
  function SavingBody({ stepId, setNavigationForwardAction }: StepBodyProps) {
    useEffect(() => {
      // The effect also runs again if the screen passes a new setNavigationForwardAction, so a
      // single entry proves both one mount and a stable callback.
      mounts.push(stepId);
      // The action stores the navigation instead of running it, so the screen stays until the test
      // calls the stored function.
      setNavigationForwardAction(navigate => held.push(navigate));
    }, [stepId, setNavigationForwardAction]);
    return <Text>Step {stepId}</Text>;
  }
  // This changes the table that the screen itself reads, and nothing here restores it. Another
  // call replaces the entry with a body that has its own arrays.
  Object.assign(stepBodiesByType, { saving: SavingBody });
  return { mounts, held };
};

it('starts the body of a stored step once, after its fetch, and takes ids as text', async () => {
  const { mounts } = mockSavingBody();
  const app = await startSignedIn();
  // With the step already stored, a body could mount before the screen's own fetch and again after
  // it. The single entry in mounts rules that out.
  await app.run(() => fetchAndStoreStep(108, 10801)).result;
  const { open } = renderNavigator(app);
  // Another step goes first, so that the flags and the tracking in the store describe 10804 when
  // 10801 opens.
  await open('Step', { ...TEXT_STEP, stepId: 10804 });
  await screen.findByText(/Load the pack/);

  await open('Step', { trainingId: '108', stepId: '10801', stepType: 'saving' });
  await screen.findByText('Step 10801');
  expect(mounts).toEqual([10801]);
  // The comparison tells '10801' from 10801, so the ids from the params must have become numbers
  // by now.
  expect(app.store.getState().tracking).toEqual({ openStepId: 10801, trackedStepId: 10801 });
});

it('shows a countdown that has ended only once the server has confirmed that the module is closed', async () => {
  const app = await startSignedIn();
  const { open } = renderNavigator(app);
  app.store.dispatch(storeSteps({ 10801: { isAccessible: false, moduleDelayDate: '2026-01-05 08:00:00' } }));
  // Holding the reply keeps the step in its loading state, so the missing countdown is checked
  // before the server has answered.
  const release = sandbox.control.hold({ path: '/trainings/Training/getTrainingViewDetails' });
  await open('Step', TEXT_STEP);
  await waitFor(() => expect(app.store.getState().flags.STEP_LOADING).toBe(true));
  expect(screen.queryByText('Module not accessible yet')).toBeNull();
  release();
  await screen.findByText(/Twelve kilos/);
});

// Every plain object inherits a 'constructor', so a bare lookup in the table of bodies would find
// a function for this type. The screen must still render its other parts.
it('shows no body for a step type that only exists in a URL', async () => {
  await renderScreen('Step', { ...TEXT_STEP, stepType: 'constructor' });
  await screen.findByRole('button', { name: 'Comments' }, COMMENTS_WAIT);
});

it.each([
  ['the header', () => press('Back'), 'Redirection'],
  ['the system', () => act(async () => NavigationService.goBack()), 'Redirection'],
  ['next', () => press('Next'), 'Step'],
])("waits for the body's forward action when leaving by %s", async (_way, leave, routeName) => {
  const { held } = mockSavingBody();
  const { currentRoute, store } = await renderScreen('Step', { ...TEXT_STEP, stepType: 'saving' });
  await screen.findByText('Step 10801');
  // The navigation bar ignores the second half of a double tap on what opened the step.
  await setTimeout(500);
  // Next leads to another 'Step' route, whose name is the same. Only the key shows whether the
  // screen has changed.
  const { key } = currentRoute() ?? {};

  await leave();
  expect(currentRoute()?.key).toBe(key);
  // Runs the navigation that the body has held back since the learner tried to leave.
  await act(async () => held[0]?.());
  expect(currentRoute()?.key).not.toBe(key);
  expect(currentRoute()?.name).toBe(routeName);
  // A single entry means that the released navigation went through without asking the body a
  // second time.
  expect(held).toHaveLength(1);
  await waitFor(() => expect(store.getState().flags.STEP_LOADING).toBe(false));
});

it('hides the controls in full screen and brings the download button back', async () => {
  await renderScreen('Step', { trainingId: 119, stepId: 11901, stepType: 'document' });
  await screen.findByRole('button', { name: 'Download' });
  await press('See more');
  // The query throws on several matches and gives null only for none, so this one line covers all
  // three buttons.
  expect(screen.queryByRole('button', { name: /Download|Next|Comments/ })).toBeNull();
  await press('Close');
  expect(screen.getAllByRole('button', { name: /Download|Next|Comments/ })).toHaveLength(3);
});

it('keeps the full-screen bar below a status bar that cannot be hidden', async () => {
  await renderScreen('Step', TEXT_STEP);
  await press('See more');
  // Lays the window out again with the given top inset and returns the upper edge of the close
  // button. The bar must follow the inset exactly: 20 gives 20, and 0 gives 0.
  const getBarTop = async (top: number) => {
    const find = await layOutWindow(375, 667, { top, left: 0, right: 0, bottom: 0 });
    return find(({ props }) => props.accessibilityLabel === 'Close')[0]?.top;
  };
  expect(await getBarTop(20)).toBe(20);
  expect(await getBarTop(0)).toBe(0);
});

it.each([
  ['a web page', { trainingId: 109, stepId: 10902, stepType: 'iframe' }],
  ['a SCORM package', { trainingId: 110, stepId: 11001, stepType: 'scorm' }],
])('ends %s above the comments button, or above the home indicator', async (_page, params) => {
  const notch = jest.spyOn(device, 'hasNotch', 'get').mockReturnValue(true);
  await renderScreen('Step', params);
  // Looks for the type name in the serialised tree, so that nothing is measured before the web
  // view exists.
  await waitFor(() => expect(JSON.stringify(screen.toJSON())).toContain('"WebView"'));
  const getEdges = async () => {
    const find = await layOutWindow(390, 844);
    const [page] = find(({ type }) => type === 'WebView');
    const [button] = find(({ props }) => props.accessibilityLabel === 'Comments');
    // The page has to be there in both modes, while a missing button gives undefined, which is the
    // expected value in full screen.
    return { pageEnd: page!.bottom, buttonStart: button?.top };
  };
  const { pageEnd, buttonStart } = await getEdges();
  expect(pageEnd).toBeLessThanOrEqual(buttonStart!);
  await press('See more');
  // In full screen the comments button is gone, so the page may reach further down, to 844 - 34 =
  // 810, and the rest stays free for the home indicator.
  expect(await getEdges()).toEqual({ pageEnd: 844 - 34, buttonStart: undefined });
  notch.mockRestore();
});

it("keeps the buttons of a quiz's results clear of the comments button on a small phone", async () => {
  await renderScreen('Step', { trainingId: 104, stepId: 10403, stepType: 'quiz' });
  await screen.findByText('Your results');
  const find = await layOutWindow(375, 812);
  const findButton = (name: string) => find(({ props }) => props.accessibilityLabel === name)[0]!;
  // The lower edge of one button may touch the upper edge of the other, but they must not overlap
  // vertically.
  expect(findButton('Correction').bottom).toBeLessThanOrEqual(findButton('Comments').top);
});

it('shows a downloaded document offline, and the error view without its file', async () => {
  const app = await startSignedIn();
  // Both steps are stored and marked as downloaded, but only document 9006 gets a stored file
  // below. That is why 11907 can show its text while 11901 ends in the error view.
  for (const stepId of [11901, 11907]) {
    await app.run(() => fetchAndStoreStep(119, stepId)).result;
    app.store.dispatch(storeStepOffline(stepId, 'terminated'));
  }
  app.store.dispatch(storeDocument('9006', 'document', '9006.txt'));
  app.store.dispatch(storeConnectionState(false));
  // Supplies the text of the document, so that no real file is needed.
  jest.spyOn(files, 'readText').mockResolvedValue('Measure both feet');
  const { open } = renderNavigator(app);

  await open('Step', { trainingId: 119, stepId: 11907, stepType: 'document' });
  await screen.findByText('Measure both feet');
  await open('Step', { trainingId: 119, stepId: 11901, stepType: 'document' });
  await screen.findByText(/Something went wrong/);
});

it('offers to load a step again whose request was lost', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  // Only the first request is lost: the retry uses the same path and has to succeed.
  sandbox.control.disturb({ path: '/trainings/Training/getTrainingViewStepDetails', drop: true });
  const { store } = await renderScreen('Step', TEXT_STEP);
  await press('Retry');
  await screen.findByText(/Twelve kilos/);
  expect(screen.getByRole('button', { name: 'Next' })).toBeEnabled();
  // The visit must be tracked even though its first fetch failed.
  expect(store.getState().tracking.trackedStepId).toBe(TEXT_STEP.stepId);
});

it('opens a step on reconnection that failed to open, and does not reload one that is showing', async () => {
  const app = await startSignedIn();
  const { store, sent } = app;
  // Updates the stored connection state before it dispatches the matching online or offline
  // action, both within one act, so the screen settles after the pair.
  const connect = (isConnected: boolean) =>
    act(async () => {
      store.dispatch(storeConnectionState(isConnected));
      store.dispatch(isConnected ? goOnline() : goOffline());
    });
  await connect(false);
  const { open } = renderNavigator(app);
  await open('Step', TEXT_STEP);
  await screen.findByText(/Something went wrong/);

  await connect(true);
  await screen.findByRole('button', { name: 'Comments' }, COMMENTS_WAIT);
  expect(store.getState().tracking.trackedStepId).toBe(TEXT_STEP.stepId);
  await connect(false);
  await connect(true);
  // One fetch failed offline and one followed on the first reconnection. The second reconnection
  // adds none, because the step is already showing.
  expect(sent(fetchStep)).toHaveLength(2);
});

it('shows stored comments at once, even if they cannot be fetched again', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { store } = await renderScreen('Step', TEXT_STEP);
  await press('Comments');
  await screen.findByText(/two weighted demo packs/);
  await press('Close');
  await waitFor(() => expect(screen.queryByText(/two weighted demo packs/)).toBeNull());

  // Set up only after the comments have loaded once, so it affects the second fetch. The returned
  // function releases the held request, which then fails.
  const fail = sandbox.control.hold({ path: '/stepcomments', drop: true });
  await press('Comments');
  // Reads the screen without waiting: the comment has to come from the store while the request is
  // still held.
  expect(screen.getByText(/two weighted demo packs/)).toBeOnTheScreen();
  fail();
  await waitFor(() => expect(store.getState().flags.STEP_COMMENTS_ERROR).toBe(true));
  // The check is repeated once the error flag is set, since the failure must not replace the
  // stored comments either.
  expect(screen.getByText(/two weighted demo packs/)).toBeOnTheScreen();
});

it('updates open replies, also when their number stays the same', async () => {
  await renderScreen('Step', TEXT_STEP);
  await press('Comments');
  await press('See 2 replies');
  await screen.findByText(/wet flysheet/);
  await press('Close');
  await waitFor(() => expect(screen.queryByText(/wet flysheet/)).toBeNull());

  const reply = (commentId: number, commentContent: string) => ({
    commentId,
    commentIdParent: 8001,
    commentContent,
  });
  // There are two replies, as before, but 8002 has a new text and 8007 is new. An update that only
  // compared the counts would miss this.
  const response = JSON.stringify([reply(8002, '<p>Edited</p>'), reply(8007, '<p>Added</p>')]);
  sandbox.control.disturb({
    path: '/stepcomments/getStepSubComments',
    reply: new Reply(response, 'application/json'),
  });
  await press('Comments');
  // The old replies show at once and stay until the new response replaces them.
  expect(screen.getByText(/wet flysheet/)).toBeOnTheScreen();
  await screen.findByText('Edited');
  expect(screen.getByText('Added')).toBeOnTheScreen();
  expect(screen.queryByText(/wet flysheet/)).toBeNull();
});

it('keeps a typed comment after a failed post, and clears it for another parent', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { toasts, store } = await renderScreen('Step', TEXT_STEP);
  await press('Comments');
  await press('Write a comment');
  // A space and a line break count as no text, so there is no button to send them.
  fireEvent.changeText(screen.getByPlaceholderText('Write a comment'), ' \n');
  expect(screen.queryByRole('button', { name: 'Send' })).toBeNull();

  fireEvent.changeText(screen.getByPlaceholderText('Write a comment'), 'Thanks');
  // The first post loses its request and the second gets an empty object as its reply. Each must
  // show a toast and leave the text in the field.
  sandbox.control.disturb({ path: '/stepcomments', drop: true });
  await press('Send');
  await waitFor(() => expect(toasts).toHaveLength(1));
  sandbox.control.disturb({ path: '/stepcomments', reply: new Reply('{}', 'application/json') });
  await press('Send');
  await waitFor(() => expect(toasts).toHaveLength(2));
  await act(async () => store.dispatch(storeConnectionState(false)));
  expect(await screen.findByRole('button', { name: 'Send' })).toBeDisabled();
  expect(screen.getByDisplayValue('Thanks')).toBeOnTheScreen();

  // Replying changes the parent of the comment, and the text typed for the step must not carry
  // over to it.
  await press('Reply');
  expect(screen.getByPlaceholderText('Reply to Tomás Ferreira da Conceição')).toHaveDisplayValue('');
});

it('keeps a comment that is being written while the step is in full screen', async () => {
  await renderScreen('Step', TEXT_STEP);
  await press('Comments');
  await press('Reply');
  fireEvent.changeText(screen.getByLabelText(/^Reply to/), 'Half a sen');
  await press('See more');
  expect(screen.queryByDisplayValue('Half a sen')).toBeNull();
  expect(screen.queryByText(/two weighted demo packs/)).toBeNull();

  await press('Close');
  // Leaving full screen doesn't bring the writer back by itself. The draft returns once the
  // learner opens the comments and replies to the same comment again.
  expect(screen.queryByDisplayValue('Half a sen')).toBeNull();
  await press('Comments');
  await press('Reply');
  expect(screen.getByLabelText(/^Reply to/)).toHaveDisplayValue('Half a sen');
});

it('lets VoiceOver reach the writer and the close button beside the comments', async () => {
  await renderScreen('Step', TEXT_STEP);
  await press('Comments');
  await press('Write a comment');
  // React Native leaves out views that only lay out their children.
  const isNative = ({ type, props }: ReactTestInstance) =>
    String(type) === 'View' && (props.accessibilityViewIsModal === true || props.collapsable === false);
  // Lists the nearest ancestor first, so that a find on the result gives the closest match.
  const ancestorsOf = (view: ReactTestInstance): ReactTestInstance[] =>
    view.parent ? [view.parent, ...ancestorsOf(view.parent)] : [];
  const modals = screen.UNSAFE_root.findAll(
    ({ type, props }) => String(type) === 'View' && props.accessibilityViewIsModal,
  );
  // Without any modal view, the loop below would pass without having checked anything.
  expect(modals.length).toBeGreaterThan(0);

  for (const control of [screen.getByPlaceholderText('Write a comment'), screen.getByLabelText('Close')]) {
    const around = ancestorsOf(control);
    // A modal view hides its siblings from VoiceOver. A control is therefore hidden if it lies
    // under the modal's closest native parent but outside the modal itself.
    const hidingModals = modals.filter(modal => {
      const parent = ancestorsOf(modal).find(isNative) ?? screen.UNSAFE_root;
      return around.includes(parent) && !around.includes(modal);
    });
    expect(hidingModals).toHaveLength(0);
  }
});
