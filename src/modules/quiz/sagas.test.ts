import { waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import * as currentRoute from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import { mediaPicker } from '#/core/services/MediaPicker';
import { ToastService } from '#/core/services/ToastService';
import { startNewSession } from '#/core/session/AuthSession';
import { call } from '#/core/store/effects';
import { getPersistor } from '#/core/store/store';
import {
  answerSelector,
  type AttachmentType,
  saveAttachment,
  selectAttachment,
  sendExamVideo,
  setInitialAnswers,
} from '#/modules/learning';
import { files } from '#/platform/files';
import { pickers } from '#/platform/pickers';

import { startStore } from '../../../tests/unit/runningStore';
import { examSagas } from './sagas';
import { isUploadingSelector } from './selectors';

const FAILURE = 'Something went wrong, please try again later';

const setUp = async (response: object = { fileId: 7, boxId: '8' }) => {
  const { store } = startStore(examSagas);
  await getPersistor()?.restored;
  jest.spyOn(console, 'warn').mockImplementation();
  const isUploading = () => isUploadingSelector(store.getState(), 2);
  return {
    dispatch: store.dispatch,

    post: jest.spyOn(api, 'post').mockImplementation(() => call(async () => response)),
    toast: jest.spyOn(ToastService, 'showError'),
    goBack: jest.spyOn(NavigationService, 'goBack'),
    answer: () => answerSelector(store.getState(), 2, 3),
    isUploading,
    uploaded: () => waitFor(() => expect(isUploading()).toBe(false)),
  };
};

const pick = (type: AttachmentType, name: string, size: number) => {
  const uri = `file:///${name}`;
  jest.spyOn(pickers, 'pickDocument').mockResolvedValue({ uri, name, size });
  jest.spyOn(mediaPicker, 'launchImageLibrary').mockResolvedValue({ uri, name, type: 'video' });
  jest.spyOn(files, 'info').mockResolvedValue({ exists: true, size });
  return selectAttachment(1, 2, 3, type);
};

afterEach(() => jest.restoreAllMocks());

it.each([
  ['document', 'card.pdf', 500_000_000, undefined, { name: 'card.pdf', boxId: '8' }],
  ['document', 'cards.ZIP', 1, 'examzips/1/2/', { name: 'cards.ZIP', fileId: 7 }],
  [
    'video',
    'clip.MOV',
    10_485_760,
    'trainings/',
    { name: expect.stringMatching(/^exam-answer-3-\d+\.mov$/), fileId: 7 },
  ],
] as const)('uploads the %s %s', async (type, name, size, path, stored) => {
  const { dispatch, post, answer, isUploading, uploaded } = await setUp();
  const logEvent = jest.spyOn(Analytics, 'logEvent');
  dispatch(pick(type, name, size));
  expect(isUploading()).toBe(true);
  await uploaded();

  expect(answer()?.[type]).toEqual({ isLoading: false, uri: `file:///${name}`, ...stored });
  expect(post.mock.lastCall?.[1]).toMatchObject({ file: { name: stored.name }, ...(path && { path }) });
  expect(logEvent).toHaveBeenCalledWith('UploadExamAttachment', { type, stepId: 2 });
});

it.each([
  ['document', 'setup.exe', 1, 'The file has an invalid extension'],
  ['document', 'card.pdf', 500_000_001, 'Your file is too big. Max: 500MB'],
  ['video', 'clip.avi', 1, 'The file has an invalid extension'],
  ['video', 'clip.mp4', 10_485_761, 'Your file is too big. Max: 10MB'],
  ['document', 'answered-without-id.pdf', 1, FAILURE],
] as const)('does not attach the %s %s of %d bytes', async (type, name, size, message) => {
  const { dispatch, toast, answer, uploaded } = await setUp({});
  dispatch(pick(type, name, size));
  await uploaded();
  expect(toast.mock.calls).toEqual([[message]]);
  expect(answer()?.[type]).toEqual({ isLoading: false });
});

describe('a recorded video', () => {
  const record = sendExamVideo(1, 2, 3, 'file:///recording.mp4');

  it.each([true, false])('is attached, and closes the preview only if that is on top (%s)', async isOnTop => {
    const { dispatch, goBack, answer, uploaded } = await setUp();
    jest.spyOn(currentRoute, 'rememberRoute').mockReturnValue(() => isOnTop);
    dispatch(record);
    expect(answer()?.video).toEqual({ isLoading: true, uri: 'file:///recording.mp4' });
    await uploaded();
    expect(answer()?.video?.fileId).toBe(7);
    expect(goBack).toHaveBeenCalledTimes(Number(isOnTop));
  });

  it.each([
    ['is kept', undefined, { uri: 'file:///recording.mp4' }],
    ['leaves an attached one in place', { name: 'first.mp4', fileId: 6 }, { name: 'first.mp4', fileId: 6 }],
  ])('%s if its upload fails', async (_case, earlier, kept) => {
    const { dispatch, toast, answer, uploaded } = await setUp({});
    if (earlier) dispatch(saveAttachment(2, 3, 'video', earlier));
    dispatch(record);
    await uploaded();
    expect(toast.mock.calls).toEqual([[FAILURE]]);
    expect(answer()?.video).toEqual({ isLoading: false, ...kept });
  });

  it.each(['a restart', 'a sign-out'])('is dropped after %s', async event => {
    const { dispatch, post, goBack, answer } = await setUp();
    dispatch(record);
    if (event === 'a restart') dispatch(setInitialAnswers(2));
    else startNewSession();
    await waitFor(() => expect(post).toHaveBeenCalled());
    await new Promise(setImmediate);
    expect(answer()?.video?.fileId).toBeUndefined();
    expect(goBack).not.toHaveBeenCalled();
  });
});
