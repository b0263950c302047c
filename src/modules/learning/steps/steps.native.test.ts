import { appCustomization } from '#/core/config/appCustomization';
import { buildScreencastUrl } from '#/core/content/urls';
import { FILE_SYSTEM_PATH } from '#/core/media/fileUtils';
import { storeFile } from '#/core/media/mediaActions';
import { storeFlag } from '#/core/store/flags';
import { device } from '#/platform/device';

import * as learning from '..';
import type { QuizQuestion, StepContentResponse } from '..';
import { stateAfter } from '../../../../tests/unit/stateAfter';

const { formatNav, formatStepContent, stepSelector, storeStepOffline, storeSteps } = learning;

const props = { stepId: 12 };
const stored = (kind: string, response: StepContentResponse, userstepstateState?: string) =>
  learning.storeStep(12, formatNav(null), formatStepContent(kind, response, { userstepstateState }));

describe('the steps slice', () => {
  it('keeps the content and download of a step when its training is refreshed', () => {
    const state = stateAfter(
      storeSteps({ 12: { title: 'Old', score: 80, moduleDelayDate: 'soon' } }),
      stored('text', { content: 'Hi' }),
      storeStepOffline(12, 'terminated'),
      storeSteps({ 12: { title: 'New', score: undefined, moduleDelayDate: null } }),
    );
    expect(stepSelector(state, 12)).toMatchObject({
      title: 'New',
      score: 80,
      moduleDelayDate: null,
      content: { content: 'Hi' },
      downloadState: 'terminated',
    });
  });

  it('forgets only interrupted downloads at startup', () => {
    const { steps } = stateAfter(
      storeStepOffline(1, 'in_progress'),
      storeStepOffline(2, 'terminated'),
      learning.resetProgressStepsOffline(),
    );
    expect(steps.items).toEqual({ 1: {}, 2: { downloadState: 'terminated' } });
  });

  it('stores an upload only for a loaded step', () => {
    const upload = learning.storeStepUpload(12, 'plan.pdf', 'https://files/plan.pdf');
    expect(stepSelector(stateAfter(upload), 12)).toBeUndefined();
    expect(stepSelector(stateAfter(stored('fileupload', { name: null }), upload), 12)).toMatchObject({
      status: 'success',
      content: { name: 'plan.pdf', url: 'https://files/plan.pdf', description: '' },
    });
  });
});

describe('media', () => {
  const links = {
    type: 'upload',
    url: 'https://v/u.mp4',
    hdLink: 'https://v/hd.mp4',
    hlsLink: 'https://v/s.m3u8',
  };
  const video = (response: StepContentResponse, ...actions: Parameters<typeof stateAfter>) =>
    learning.videoStepGenerator()(stateAfter(stored('video', response), ...actions), props);

  it.each([
    [links, links.hlsLink, true],
    [{ ...links, hlsLink: null }, links.hdLink, false],
    [{ ...links, hlsLink: null, hdLink: '' }, links.url, false],
  ])('picks the source of an uploaded video %#', (response, url, isHls) => {
    expect(video(response)).toEqual({ type: 'regular', url, isHls });
  });

  it('plays the HD file for the listed tenants, except on iOS', () => {
    const tenant = jest.replaceProperty(appCustomization.app, 'subdomain', 'pelmora');
    expect(video(links)?.url).toBe(device.system === 'ios' ? links.hlsLink : links.hdLink);
    tenant.restore();
  });

  it.each([
    ['REC001.MP3', 'audio'],
    ['briefing', 'video'],
  ])('plays the webcast file %s as %s', (webcastId, mediaType) => {
    const state = stateAfter(stored('webcast', { webcastId }));
    expect(learning.webcastStepGenerator()(state, props)?.mediaType).toBe(mediaType);
  });

  it('plays the cached copy offline, and finds the files of that step only', () => {
    const cache = [
      storeFile('videos', 'step', 'https://v/sd.mp4', 'videos/step/video-12-1.mp4'),
      storeFile('videos', 'step', 'https://v/other.mp4', 'videos/step/video-125-1.mp4'),
    ];
    expect(
      video(
        { ...links, sdLink: 'https://v/sd.mp4?sign=1' },
        ...cache,
        storeFlag(learning.STEP_DOWNLOAD_SHOWING, true),
      )?.url,
    ).toBe(`${FILE_SYSTEM_PATH}videos/step/video-12-1.mp4`);
    expect(Object.keys(learning.stepFilesSelector(stateAfter(...cache), 12, 'video').videoFiles)).toEqual([
      'https://v/sd.mp4',
    ]);
  });

  it('plays a downloaded screencast, except on iOS, which plays WebM only online', () => {
    const url = buildScreencastUrl('rec');
    const state = stateAfter(
      stored('screencast', { recordId: 'rec' }),
      storeFile('videos', 'step', url, 'videos/step/screencast-12-1.webm'),
      storeFlag(learning.STEP_DOWNLOAD_SHOWING, true),
    );
    expect(learning.screencastStepGenerator()(state, props)?.url).toBe(
      device.system === 'ios' ? url : `${FILE_SYSTEM_PATH}videos/step/screencast-12-1.webm`,
    );
  });
});

describe('quizzes', () => {
  const question = (id: number, position: number, error = false): QuizQuestion => ({
    questionId: id,
    questionanswerId: id,
    idStep: 12,
    questionType: 'yesno',
    position,
    error,
  });
  const attempt = {
    correction: true,
    questions: [question(1, 3, true), question(2, 1), question(3, 1)],
    originalQuestions: [question(5, 2), question(4, 1)],
    timespent: 725,
    result: 67,
  };

  it('orders the questions, and offers the original ones for a retry', () => {
    const state = stateAfter(stored('quiz', attempt));
    const idsIn = (questionState: string) =>
      learning
        .questionsGenerator()(state, { route: { params: { stepId: 12, state: questionState } } })
        ?.map(({ questionId }) => questionId);
    expect([idsIn('user'), idsIn('in_progress')]).toEqual([
      [2, 3, 1],
      [4, 5],
    ]);
  });

  it('summarises an attempt', () => {
    const summary = (fields: StepContentResponse) =>
      learning.quizStepGenerator()(stateAfter(stored('quiz', { ...attempt, ...fields })), props);
    expect(summary({ limited: 3, remainingTest: 0 })).toMatchObject({
      tries: 3,
      canRetry: false,
      correctAnswersNb: 2,
      lastScore: 67,
      timeSpent: '00:12:05',
    });
    expect(summary({ limited: null, remainingTest: 0 })?.canRetry).toBe(true);
    expect(summary({ limited: false, remainingTest: 0, timer: false, result: false })).toMatchObject({
      canRetry: true,
      maxTries: undefined,
      duration: undefined,
      lastScore: undefined,
    });
  });

  it('withholds the score of an exam that awaits correction', () => {
    const summary = learning.examStepGenerator()(stateAfter(stored('exam', attempt, 'pending')), props);
    expect([summary?.pendingCorrection, summary?.lastScore, summary?.correctAnswersNb]).toEqual([
      true,
      undefined,
      undefined,
    ]);
  });
});
