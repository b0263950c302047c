import { waitFor } from '@testing-library/react-native';
import { Share } from 'react-native';

import { downloadOriginalDocument } from '#/core/documents/documentActions';
import { FILE_SYSTEM_PATH } from '#/core/media/fileUtils';
import { NavigationService } from '#/core/navigation/NavigationService';
import { permissions } from '#/core/services/Permissions';
import { ToastService } from '#/core/services/ToastService';
import { clearStore } from '#/core/session/authActions';
import { storeFlag } from '#/core/store/flags';
import { storeRestored } from '#/core/store/persistence';
import {
  downloadStep,
  fetchTraining,
  type QuizQuestion,
  removeDowloadedSteps,
  storeStep,
  storeStepOffline,
  storeSteps,
} from '#/modules/learning';
import { storeOfflineData } from '#/modules/scorm/actions';
import { scormLaunchDataSelector } from '#/modules/scorm/selectors';
import { device } from '#/platform/device';
import { files } from '#/platform/files';
import { fileViewer } from '#/platform/fileViewer';
import { mediaLibrary } from '#/platform/mediaLibrary';
import { zip } from '#/platform/zip';
import { dispatchLoginSaga } from '#/root/sagas/startUp';

import { Reply } from '../../../../sandbox/http/reply';
import { mockAppState } from '../../../../tests/unit/mockAppState';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { STEP_FLAGS } from '../constants';
import { fetchAndStoreStep } from '../sagas/fetchStep';
import { resetInterruptedDownloads } from './interruptedDownloads';

/** The tasks that keep the screen on. */
const mockTasks = new Set<unknown>();
jest.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: async (tag: string) => void mockTasks.add(tag),
  deactivateKeepAwake: async (tag: string) => void mockTasks.delete(tag),
}));

const FAILURE = 'Something went wrong, please try again later';
const WEB_PAGE = { 'content-type': 'text/html; charset=utf-8' };

const sandbox = startTestSandbox();
afterEach(() => jest.restoreAllMocks());

const start = async () => {
  const { store, run } = await startSignedIn();
  for (const name of await files.list(FILE_SYSTEM_PATH)) await files.remove(FILE_SYSTEM_PATH + name);
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(permissions, 'requestWriteStorage').mockResolvedValue(true);
  const toast = jest.spyOn(ToastService, 'show');
  const transfer = jest.spyOn(files, 'download').mockImplementation(async (url, uri) => {
    await files.writeText(uri, url);
    return { status: url.includes('missing') ? 404 : 200, headers: url.includes('portal') ? WEB_PAGE : {} };
  });
  const stateOf = (stepId: number) => store.getState().steps.items[stepId]?.downloadState;
  /** Replaces the content that the sandbox serves next. */
  const serve = (type: string, content?: object | null) => {
    const path = type === 'scorm' ? '/scormitems' : `/step_${type}`;
    const reply = new Reply(JSON.stringify(content) ?? '', 'application/json');
    if (content !== undefined) sandbox.control.disturb({ path, reply });
  };
  const begin = (stepId: number, type: string, content?: object | null) => {
    serve(type, content);
    store.dispatch(downloadStep(Math.floor(stepId / 100), stepId, type));
  };
  return {
    store,
    run,
    transfer,
    stateOf,
    serve,
    begin,
    /** Fetches the step as its screen does, and returns the mark that it has then. */
    async reopen(...[stepId, type, content]: Parameters<typeof begin>) {
      serve(type, content);
      await run(() => fetchAndStoreStep(Math.floor(stepId / 100), stepId)).result;
      return stateOf(stepId);
    },
    toasts: () => toast.mock.calls.map(([text]) => text),
    async download(...[stepId, type, content]: Parameters<typeof begin>) {
      begin(stepId, type, content);
      await waitFor(() => expect(stateOf(stepId)).not.toBe('in_progress'));
      return stateOf(stepId);
    },
  };
};

const namesIn = async (directory: string) =>
  (await files.list(FILE_SYSTEM_PATH + directory)).map(name => name.replace(/-\d{13}/, '')).sort();

const hotspot = (name: string) => ({
  questionType: 'imagehotspot',
  questionanswerId: 1,
  questionImage: `https://example.com/${name}.png`,
});

it.each([
  ['an empty content', 10102, 'video', null],
  ['a video without a URL', 10102, 'video', { sdLink: 'https://example.com/a.mp4' }],
  ['a video that is not found', 10102, 'video', { url: 'https://example.com/missing.mp4' }],
  ['a web page in place of the video', 10102, 'video', { url: 'https://example.com/portal.mp4' }],
  ['a missing hotspot image', 10105, 'quiz', { questions: [hotspot('missing')] }],
  ['a document of the former viewer', 10103, 'document', { boxid: 'a1b2' }],
  ['a package that is not SCORM', 11003, 'scorm', undefined],
])('fails for %s', async (_fault, stepId, type, content) => {
  const { download, toasts } = await start();
  expect(await download(stepId, type, content)).toBeUndefined();
  expect(toasts()).toEqual([FAILURE]);
});

it.each([
  [10102, 'video'],
  [10103, 'document'],
  [11001, 'scorm'],
])('fails when the folder for step %i cannot be made', async (stepId, type) => {
  const { download } = await start();
  jest.spyOn(files, 'makeDirectory').mockRejectedValue(new Error('No space left on device'));
  expect(await download(stepId, type)).toBeUndefined();
});

it('lists a training once a step is downloaded, with no other request than for Home', async () => {
  const { download, store } = await start();
  const listed = () => store.getState().trainings.ongoing;
  store.dispatch(fetchTraining(101));
  await waitFor(() => expect(store.getState().flags.TRAINING_LOADING).toBe(false));
  // Without a URL.
  await download(10102, 'video', { sdLink: 'https://example.com/a.mp4' });
  expect(listed()).toEqual([]);
  await download(10104, 'text');
  expect(listed()).toEqual([101]);

  const requests = () => sandbox.control.requests('/mobiles/getOnGoingtrainings').map(({ query }) => query);
  await waitFor(() => expect(store.getState().dashboard.trainings.list).toContain(101));
  await download(10101, 'text');
  expect(requests()).toEqual([{ limit: '5' }]);
});

it("replaces a quiz's images, and skips a missing drag-and-drop image", async () => {
  const { download } = await start();
  const [first, missing] = [{ img: 'https://example.com/a.jpg' }, { img: 'https://example.com/missing.jpg' }];
  const pairs = {
    questionType: 'dragndrop',
    questionanswerId: 2,
    response: { top: [{}, missing], bottom: [first] },
  };
  await download(10105, 'quiz', { questions: [hotspot('old')] });
  expect(await download(10105, 'quiz', { questions: [hotspot('new'), pairs] })).toBe('terminated');
  expect(await namesIn('images/step')).toEqual(['quiz-10105-1.png', 'quiz-10105-2-2.jpg']);
});

it('stores the images of questions that a downloaded quiz gets later, or clears its mark', async () => {
  const { download, store, stateOf } = await start();
  const receive = (question: object) => {
    const content = { kind: 'questions' as const, questions: [question as QuizQuestion] };
    store.dispatch(storeStep(10105, { prev: null, next: null }, content));
  };
  store.dispatch(storeSteps({ 10105: { type: 'quiz' } }));
  await download(10105, 'quiz', { questions: [hotspot('old')] });
  receive({ ...hotspot('new'), questionanswerId: 2 });
  await waitFor(async () =>
    expect(await namesIn('images/step')).toEqual(['quiz-10105-1.png', 'quiz-10105-2.png']),
  );
  expect(stateOf(10105)).toBe('terminated');

  receive(hotspot('missing'));
  await waitFor(() => expect(stateOf(10105)).toBeUndefined());
});

describe('images in texts', () => {
  const image = (url: string) => `<p><img src="${url}"></p>`;
  const text = (...names: string[]) => ({
    content: names.map(name => image(`https://example.com/${name}`)).join(''),
  });
  const requested = ({ mock }: jest.SpiedFunction<typeof files.download>) => mock.calls.map(([url]) => url);

  it.each([
    ['text', 10104, (html: string) => ({ content: html })],
    ['survey', 10408, (html: string) => ({ questions: [{ questionanswerId: 1, question: html }] })],
    [
      'quiz',
      10105,
      (html: string) => ({ questions: [hotspot('a'), { ...hotspot('a'), explication: html }] }),
    ],
    [
      'randomquiz',
      10407,
      (html: string) => ({ questions: [{ questionanswerId: 1, questionBits: ['', html] }] }),
    ],
  ])(
    'are stored once each with a %s, as far as they are files and can be loaded',
    async (type, stepId, wrap) => {
      const { download, transfer } = await start();
      const urls = [
        'https://example.com/a.png',
        'http://example.com/a.png?again=1&amp;b',
        'https://example.com/missing.png',
        '//example.com/b.JPEG?key=1&amp;c',
        'https://example.com/image?id=1',
        'data:image/png;base64,AAAA',
        'relative.png',
      ];
      const table = `<table><tr><td>${image('https://example.com/c.png')}</td></tr></table>`;
      expect(await download(stepId, type, wrap(urls.map(image).join('') + table))).toBe('terminated');
      expect([...new Set(requested(transfer))]).toEqual([
        'https://example.com/a.png',
        'https://example.com/missing.png',
        'https://example.com/b.JPEG?key=1&c',
      ]);
      expect(await files.list(`${FILE_SYSTEM_PATH}images/step`)).toHaveLength(2);
    },
  );

  it('are completed when a downloaded step is opened, and do not fail with a full disk', async () => {
    const { download, reopen, transfer, store } = await start();
    store.dispatch(storeSteps({ 10104: { type: 'text' } }));
    jest.spyOn(files, 'makeDirectory').mockRejectedValueOnce(new Error('No space left on device'));
    expect(await download(10104, 'text', text('a.png'))).toBe('terminated');
    expect(transfer).not.toHaveBeenCalled();
    expect(await reopen(10104, 'text', text('a.png', 'b.png'))).toBe('terminated');
    await waitFor(async () => expect(await namesIn('images/step')).toHaveLength(2));
    await reopen(10104, 'text', text('a.png', 'b.png'));
    expect(transfer).toHaveBeenCalledTimes(2);
  });

  it('are downloaded again when a step is opened whose files are gone', async () => {
    const { download, reopen, store } = await start();
    store.dispatch(storeSteps({ 10104: { type: 'text' } }));
    await download(10104, 'text', text('a.png'));
    await files.remove(`${FILE_SYSTEM_PATH}images/step`);
    await reopen(10104, 'text', text('a.png'));
    await waitFor(async () => expect(await namesIn('images/step')).toEqual(['text-10104-text-0.png']));
  });

  it('stay with a step when another one that had them is downloaded again without them', async () => {
    const { download } = await start();
    for (const stepId of [10104, 10201]) await download(stepId, 'text', text('a.png'));
    await download(10104, 'text', text('b.png'));
    expect(await namesIn('images/step')).toEqual(['shared-text-10201-text-0.png', 'text-10104-text-0.png']);
  });

  it('are fetched again when the learner downloads the step again, but stay if that fails', async () => {
    const { download, transfer } = await start();
    const quiz = { questions: [{ ...hotspot('a'), explication: text('shared.png', 'b.png').content }] };
    const downloadQuiz = async () => {
      transfer.mockClear();
      expect(await download(10105, 'quiz', quiz)).toBe('terminated');
      return requested(transfer).map(url => url.replace('https://example.com/', ''));
    };
    await download(10104, 'text', text('shared.png'));
    await downloadQuiz();
    expect(await downloadQuiz()).toEqual(['a.png', 'shared.png', 'b.png']);
    const stored = await files.list(`${FILE_SYSTEM_PATH}images/step`);
    transfer.mockRejectedValue(new Error('The connection was lost'));
    await downloadQuiz();
    expect(await files.list(`${FILE_SYSTEM_PATH}images/step`)).toEqual(stored);
  });

  it('leave one file when two steps that share them are downloaded at the same time', async () => {
    const { download } = await start();
    await Promise.all([10104, 10201].map(stepId => download(stepId, 'text', text('a.png'))));
    expect(await namesIn('images/step')).toHaveLength(1);
  });

  it('are not requested from a host that has not answered', async () => {
    const { download, transfer } = await start();
    const now = jest.spyOn(performance, 'now');
    transfer.mockImplementationOnce(async () => {
      now.mockReturnValue(performance.now() + 60_000);
      throw new Error('The download was interrupted');
    });
    const html = text('a.png', 'b.png').content + image('https://other.example/c.png');
    expect(await download(10104, 'text', { content: html })).toBe('terminated');
    expect(requested(transfer)).toEqual(['https://example.com/a.png', 'https://other.example/c.png']);
  });

  it('are downloaded on return if the learner left the app meanwhile', async () => {
    const moveTo = mockAppState();
    const { begin, download, stateOf, transfer } = await start();
    await download(10104, 'text', text('a.png', 'b.png'));
    transfer.mockClear().mockImplementationOnce(async () => {
      moveTo('background');
      throw new Error('The connection was lost');
    });
    begin(10104, 'text', text('a.png', 'b.png'));
    await waitFor(() => expect(transfer).toHaveBeenCalledTimes(2));
    expect(stateOf(10104)).toBe('in_progress');
    moveTo('active');
    await waitFor(() => expect(stateOf(10104)).toBe('terminated'), { timeout: 5000 });
    expect(requested(transfer).map(url => url.at(-5))).toEqual(['a', 'b', 'a']);
    expect(await namesIn('images/step')).toHaveLength(2);
  });
});

const at = (name: string) => ({ url: `https://example.com/${name}` });

it.each<[type: string, stepId: number, first: object, other: object, same?: object]>([
  ['video', 11908, at('a.mp4?key=1'), at('b.mp4'), at('a.mp4?key=2')],
  ['webcast', 11910, { recordId: 'a' }, { recordId: 'b' }],
  ['screencast', 11912, { recordId: 'a' }, { recordId: 'b' }],
  ['screencast_omatic', 11913, { videoDetails: at('a') }, { videoDetails: at('b') }],
  ['document', 11901, { boxid: '9001' }, { boxid: '9002' }],
])('keeps the mark of a %s until its file is replaced', async (type, stepId, first, other, same = first) => {
  const { download, reopen, store, transfer } = await start();
  store.dispatch(storeSteps({ [stepId]: { type } }));
  expect(await download(stepId, type, first)).toBe('terminated');
  expect(await reopen(stepId, type, same)).toBe('terminated');
  expect(await reopen(stepId, type, other)).toBeUndefined();
  await waitFor(() => expect(store.getState().media.videos.step ?? {}).toEqual({}));
  expect(transfer).toHaveBeenCalledTimes(1);

  expect(await download(stepId, type, other)).toBe('terminated');
  expect(await reopen(stepId, type, other)).toBe('terminated');
});

it('keeps a replaced video that is playing, until the next download', async () => {
  const { download, reopen, store } = await start();
  store.dispatch(storeSteps({ 11908: { type: 'video' } }));
  await download(11908, 'video', at('a.mp4'));
  store.dispatch(storeFlag(STEP_FLAGS.downloadShowing, true));
  expect(await reopen(11908, 'video', at('b.mp4'))).toBeUndefined();
  expect(await files.list(`${FILE_SYSTEM_PATH}videos/step`)).toHaveLength(1);

  await download(11908, 'video', at('b.mp4'));
  expect(await files.list(`${FILE_SYSTEM_PATH}videos/step`)).toHaveLength(1);
});

it('keeps the one file of a video that two steps share when downloading either again fails', async () => {
  const { download, store, transfer } = await start();
  const url = 'https://example.com/a.mp4';
  const steps = [10102, 11908];
  for (const stepId of steps) expect(await download(stepId, 'video', { url })).toBe('terminated');
  transfer.mockRejectedValue(new Error('The connection was lost'));
  for (const stepId of steps) expect(await download(stepId, 'video', { url })).toBeUndefined();
  const names = await files.list(`${FILE_SYSTEM_PATH}videos/step`);
  expect(names.map(name => `videos/step/${name}`)).toEqual([store.getState().media.videos.step?.[url]]);
});

it('stores a PDF once, and another document with its original', async () => {
  const { download, store } = await start();
  await download(11901, 'document', { boxid: '9001', allowdownload: 1 });
  await download(11902, 'document', { boxid: '9002', allowdownload: 1 });
  await download(11902, 'document', { boxid: '9002', allowdownload: 1 });
  expect(await namesIn('documents')).toEqual(['9001.pdf', '9002.docx', '9002.pdf']);
  const pdf = store.getState().documents[9001];
  expect(pdf?.originalFileUri).toBe(pdf?.fileUri);
});

it('fetches a package from the training that it was copied from', async () => {
  const { download, transfer } = await start();
  const content = { idtraining: 110, data: { datafromlms: 'SCORM_12', idorigin: 7, uid: 'u' } };
  expect(await download(11001, 'scorm', content)).toBe('terminated');
  expect(transfer.mock.calls[0]?.[0]).toMatch(/\/7\/u\/content\.zip$/);
});

it('starts a downloaded package with its own start file after the company has replaced it', async () => {
  const { download, reopen, store } = await start();
  const content = (href: string) => ({
    idtraining: 110,
    data: { idstep: 11001, datafromlms: 'SCORM_12', uid: 'u', href },
  });
  const launchUrl = () => scormLaunchDataSelector(store.getState(), { stepId: 11001 }).launchUrl;
  await download(11001, 'scorm', content('old.html'));
  expect(await reopen(11001, 'scorm', content('new.html'))).toBe('terminated');
  expect(launchUrl()).toBe('/11001/old.html');

  store.dispatch(storeOfflineData(11001, { 'cmi.core.lesson_location': '2' }));
  await download(11001, 'scorm', content('new.html'));
  expect(launchUrl()).toBe('/11001/new.html');
});

it('downloads an original once, and hands it over each time', async () => {
  const { store, transfer } = await start();
  jest.replaceProperty(device, 'apiLevel', device.system === 'ios' ? null : 29);
  const isIos = device.system === 'ios';
  const handOver = isIos
    ? jest.spyOn(Share, 'share').mockResolvedValue({ action: 'sharedAction' })
    : jest.spyOn(fileViewer, 'open').mockResolvedValue();
  for (const count of [1, 2]) {
    store.dispatch(downloadOriginalDocument(9002, 11902));
    await waitFor(() => expect(handOver).toHaveBeenCalledTimes(count));
  }
  const uri = expect.stringMatching(/documents\/9002-\d+\.docx$/);
  expect(handOver.mock.calls[1]?.[0]).toEqual(isIos ? { url: uri } : uri);
  expect(transfer).toHaveBeenCalledTimes(1);
  expect(store.getState().steps.items[11902]?.isDocumentDownloading).toBe(false);
});

it.each([
  [true, 'The document has been saved on your device'],
  [false, FAILURE],
])('saves an original on Android 9, even late, if the permission is %s', async (isGranted, toast) => {
  const { store, toasts } = await start();
  const { navigationRef } = NavigationService;
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  jest.spyOn(navigationRef, 'getCurrentRoute').mockReturnValueOnce({ key: 'Policy-1', name: 'Policy' });
  jest.replaceProperty(device, 'system', 'android');
  jest.replaceProperty(device, 'apiLevel', 28);
  jest.spyOn(permissions, 'requestImageLibraryPermission').mockResolvedValue(isGranted);
  const save = jest.spyOn(mediaLibrary, 'save');
  store.dispatch(downloadOriginalDocument(9002, 11902));
  await waitFor(() => expect(toasts()).toEqual([toast]));
  expect(save).toHaveBeenCalledTimes(Number(isGranted));
});

it('removes all downloads, but keeps their records while the files cannot be removed', async () => {
  const { download, stateOf, store, toasts } = await start();
  await download(10102, 'video');
  await download(10103, 'document');
  await download(11001, 'scorm');
  await files.makeDirectory(`${FILE_SYSTEM_PATH}videos/home`);

  jest.spyOn(files, 'remove').mockRejectedValueOnce(new Error('The device refuses'));
  store.dispatch(removeDowloadedSteps());
  await waitFor(() => expect(toasts()).toEqual([FAILURE]));
  expect(stateOf(10102)).toBe('terminated');

  store.dispatch(removeDowloadedSteps());
  await waitFor(() => expect(toasts()[1]).toBe('Downloaded trainings have been removed'));
  const { documents, scorm, media } = store.getState();
  expect([stateOf(10102), documents, scorm.items, media.videos.step]).toEqual([undefined, {}, {}, {}]);
  expect([await namesIn(''), await namesIn('videos')]).toEqual([['videos'], ['home']]);
});

describe('a download that breaks off while the learner is away', () => {
  const breakOff = async () => {
    const moveTo = mockAppState();
    const app = await start();
    app.transfer.mockImplementationOnce(async () => {
      moveTo('background');
      throw new Error('The connection was lost');
    });
    const warn = jest.mocked(console.warn).mockClear();
    app.begin(10102, 'video');
    await waitFor(() => expect(warn).toHaveBeenCalled());
    expect([app.stateOf(10102), app.toasts(), mockTasks.size]).toEqual(['in_progress', [], 1]);
    return { ...app, comeBack: () => moveTo('active') };
  };

  it.each([
    ['a.mp4', 'terminated', []],
    ['missing.mp4', undefined, [FAILURE]],
  ])('is repeated on return, and reports only the last failure (%s)', async (name, state, toasts) => {
    const { stateOf, transfer, toasts: shown, serve, comeBack } = await breakOff();
    serve('video', { url: `https://example.com/${name}` });
    comeBack();
    await waitFor(() => expect(stateOf(10102)).toBe(state), { timeout: 5000 });
    expect([transfer.mock.calls.length, shown(), mockTasks.size]).toEqual([2, toasts, 0]);
  });

  it.each([
    ['the downloads are removed', removeDowloadedSteps()],
    ['the learner signs out', clearStore()],
  ])('is not repeated once %s', async (_case, action) => {
    const { store, stateOf, transfer, comeBack } = await breakOff();
    store.dispatch(action);
    await waitFor(() => expect(stateOf(10102)).toBeUndefined());
    expect(mockTasks.size).toBe(0);
    comeBack();
    await new Promise(resolve => setTimeout(resolve, 1500));
    expect([stateOf(10102), transfer.mock.calls.length]).toEqual([undefined, 1]);
  });
});

it('does not ask for the storage permission again once it is refused, although the dialog hides the app', async () => {
  const moveTo = mockAppState();
  const { download, toasts } = await start();
  const ask = jest.spyOn(permissions, 'requestWriteStorage').mockImplementation(async () => {
    moveTo('background');
    moveTo('active');
    return false;
  });
  expect(await download(10103, 'document')).toBeUndefined();
  expect([ask.mock.calls.length, toasts()]).toEqual([1, [FAILURE]]);
});

describe('startup', () => {
  /** Saves the first bytes in place, as Android does, and then waits. Returns a function that ends the wait. */
  const stall = (transfer: jest.SpiedFunction<typeof files.download>) => {
    let finish = () => {};
    const finished = new Promise<void>(resolve => (finish = resolve));
    transfer.mockImplementation(async (url, uri) => {
      await files.writeText(uri, url);
      if (!url.endsWith('first.png') && !url.endsWith('.zip')) await finished;
      return { status: 200, headers: {} };
    });
    return finish;
  };

  it('removes the files of downloads that ended with the app, and no others', async () => {
    const { store, transfer, begin, download } = await start();
    const url = 'https://example.com/a.mp4';
    await download(11908, 'video', { url });
    await download(11901, 'document', { boxid: '9001' });
    const { media, documents } = store.getState();
    const ofLongerId = 'videos/step/video-101021-1.mp4';
    await files.writeText(FILE_SYSTEM_PATH + ofLongerId, 'video');
    const kept = [media.videos.step?.[url], documents[9001]?.fileUri, ofLongerId];

    stall(transfer);
    const unzip = jest.spyOn(zip, 'unzip').mockImplementation(async (_archive, directory) => {
      await files.makeDirectory(`file://${directory}/media`);
      return new Promise(() => {});
    });
    store.dispatch(storeSteps({ 10102: { type: 'video' }, 10105: { type: 'quiz' } }));
    begin(10102, 'video', { url });
    begin(10105, 'quiz', { questions: [hotspot('first'), { ...hotspot('second'), questionanswerId: 2 }] });
    begin(11902, 'document', { boxid: '9001' });
    begin(11001, 'scorm');
    const listPaths = async (directory: string) =>
      (await files.list(FILE_SYSTEM_PATH + directory)).map(name => `${directory}/${name}`);
    const listAll = async () =>
      (await Promise.all(['images/step', 'videos/step', 'documents', 'scorm'].map(listPaths))).flat().sort();
    await waitFor(async () => expect(await listAll()).toHaveLength(kept.length + 6));
    await waitFor(() => expect(unzip).toHaveBeenCalled());

    const stored = store.getState();
    const next = await startSignedIn({ watchers: [] });
    next.store.dispatch(storeRestored({ ...stored, flags: {} }));
    await next.run(dispatchLoginSaga).result;
    expect(await listAll()).toEqual(kept.sort());
    expect(next.store.getState().steps.items[10102]?.downloadState).toBeUndefined();
  });

  it('leaves downloads alone that went on while Android had closed the screens', async () => {
    const { transfer, begin, stateOf, run } = await start();
    const finish = stall(transfer);
    begin(10102, 'video');
    await waitFor(() => expect(transfer).toHaveBeenCalled());
    await run(dispatchLoginSaga).result;
    expect(stateOf(10102)).toBe('in_progress');
    finish();
    await waitFor(() => expect(stateOf(10102)).toBe('terminated'));
  });

  it('clears the mark of an interrupted download last, even if its files cannot be removed', async () => {
    const { store, stateOf, run } = await start();
    store.dispatch(storeStepOffline(10102, 'in_progress'));
    await files.makeDirectory(`${FILE_SYSTEM_PATH}documents`);
    const list = jest.spyOn(files, 'list').mockImplementation(async () => {
      expect(stateOf(10102)).toBe('in_progress');
      throw new Error('The device refuses');
    });
    await run(resetInterruptedDownloads).result;
    expect(list).toHaveBeenCalled();
    expect(stateOf(10102)).toBeUndefined();
  });
});
