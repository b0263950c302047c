import { waitFor } from '@testing-library/react-native';

import { EventBus } from '#/core/services/EventBus';
import { storeRestored } from '#/core/store/persistence';

import { Reply } from '../../../../sandbox/http/reply';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { stopStepTracking } from '../tracking/actions';
import { fetchStepComments, fetchSubComments, postStepComments, refreshStepComments } from './actions';
import { COMMENT_FLAGS } from './constants';
import { stepCommentsForDialogGenerator } from './selectors';

const sandbox = startTestSandbox();
const LIST = '/stepcomments/getStepComments';

const start = async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { store } = await startSignedIn();
  const { dispatch, getState } = store;
  const comments = () => stepCommentsForDialogGenerator()(getState(), { stepId: 10801 });
  return {
    dispatch,
    getState,
    comments,
    texts: () => comments().map(({ commentContent }) => commentContent),
    hasError: () => getState().flags[COMMENT_FLAGS.error],
    until: (flag: keyof typeof COMMENT_FLAGS, value: boolean) =>
      waitFor(() => expect(getState().flags[COMMENT_FLAGS[flag]]).toBe(value)),
  };
};

it('keeps a comment and a reply that were posted during a slow refresh', async () => {
  const { dispatch, comments, texts, until } = await start();
  const release = sandbox.control.hold({ path: LIST, isProcessed: true });
  dispatch(refreshStepComments(10801));
  await waitFor(() => expect(sandbox.control.requests(LIST)).toHaveLength(1));
  dispatch(postStepComments(10801, 'Mine', null));
  await until('posting', false);
  dispatch(postStepComments(10801, 'My reply', 8001));
  await until('posting', false);

  release();
  await until('refreshing', false);
  expect(texts()).toHaveLength(4);
  expect(texts().at(-1)).toBe('<p>Mine</p>');
  expect(comments()[0]?.subComments).toHaveLength(3);
  expect(comments()[0]?.subComments.at(-1)).toMatchObject({ commentContent: '<p>My reply</p>' });
});

it('keeps replies open during a refresh, and updates them', async () => {
  const { dispatch, comments, until } = await start();
  dispatch(refreshStepComments(10801));
  await until('refreshing', false);
  dispatch(fetchSubComments(10801, 8001));
  await waitFor(() => expect(comments()[0]?.subComments).toHaveLength(2));

  const response = [{ commentId: 8002, commentIdParent: 8001, commentContent: '<p>Edited</p>' }];
  const reply = new Reply(JSON.stringify(response), 'application/json');
  const release = sandbox.control.hold({ path: '/stepcomments/getStepSubComments', reply });
  dispatch(fetchStepComments(10801));
  await waitFor(() => expect(sandbox.control.requests('/stepcomments/getStepSubComments')).toHaveLength(2));
  expect(comments()[0]?.subComments).toHaveLength(2);
  release();
  await until('loading', false);
  expect(comments()[0]?.subComments).toMatchObject([{ commentContent: '<p>Edited</p>' }]);
});

it('keeps a reply that was posted while the others were loading', async () => {
  const { dispatch, comments, until } = await start();
  dispatch(refreshStepComments(10801));
  await until('refreshing', false);
  const path = '/stepcomments/getStepSubComments';
  const release = sandbox.control.hold({ path, isProcessed: true });
  dispatch(fetchSubComments(10801, 8001));
  await waitFor(() => expect(sandbox.control.requests(path)).toHaveLength(1));
  dispatch(postStepComments(10801, 'My reply', 8001));
  await until('posting', false);
  release();
  await waitFor(() => expect(comments()[0]?.subCommentsLoading).toBe(false));
  expect(comments()[0]?.subComments).toHaveLength(3);
});

it('shows a comment that was posted after the list had failed to load', async () => {
  const { dispatch, texts, hasError, until } = await start();
  sandbox.control.disturb({ path: LIST, drop: true });
  dispatch(fetchStepComments(10801));
  await waitFor(() => expect(hasError()).toBe(true));
  dispatch(postStepComments(10801, 'Mine', null));
  await until('posting', false);
  expect([hasError(), texts()]).toEqual([false, ['<p>Mine</p>']]);
});

it('leaves the next step alone when a comment is accepted late', async () => {
  const { dispatch, texts, until } = await start();
  const onSent = jest.fn();
  const subscription = EventBus.subscribe(EventBus.EVENTS.ON_COMMENT_SENT, onSent);
  const release = sandbox.control.hold({ path: '/stepcomments' });
  dispatch(postStepComments(10801, 'Late', null));
  dispatch(stopStepTracking(10801));
  await until('posting', false);

  dispatch(postStepComments(10802, 'Next', null));
  await until('posting', false);
  release();
  await waitFor(() => expect(texts()).toEqual(['<p>Late</p>']));
  expect(onSent).toHaveBeenCalledTimes(1);
  EventBus.remove(subscription);
});

it('shows the username over a comment of a learner without a name', async () => {
  const { dispatch, getState, comments, until } = await start();
  dispatch(storeRestored({ profile: { ...getState().profile, displayName: undefined, firstname: '' } }));
  dispatch(postStepComments(10801, 'Mine', null));
  await until('posting', false);
  expect(comments()[0]?.userDisplayName).toBe('learner');
});

it('offers the replies again after a restart while they were loading', async () => {
  const { dispatch, getState, comments, until } = await start();
  dispatch(refreshStepComments(10801));
  await until('refreshing', false);
  sandbox.control.disturb({ path: '/stepcomments/getStepSubComments', delay: 1000 });
  dispatch(fetchSubComments(10801, 8001));
  expect(comments()[0]?.subCommentsLoading).toBe(true);
  dispatch(storeRestored({ stepcomments: getState().stepcomments }));
  expect(comments()[0]?.subCommentsLoading).toBeFalsy();
});
