/*
 * Answers the requests for the content of a step, mostly with one contentRoute per step kind.
 * contentRoute finds the step and checks its kind, so a handler here returns just the fields
 * particular to that kind. Those fields come from fixed tables keyed by step id, with a default
 * where a table has no entry. The step_screencast_omatic endpoint has its own path shape, so it is
 * a plain route that calls requireStepOfKind itself.
 */
import { signedIn } from '../../http/access';
import { route } from '../../http/router';
import type { Step } from '../learning/types';
import { contentRoute, requireStepOfKind } from './contentRoute';
import { textOf } from './texts';

/**
 * Has no extension, because videoOf adds .mp4 for the file and .m3u8 for the stream.
 */
const FILM = '{{origin}}/storage/videos/fitting-a-boot';
const HD_ONLY_VIDEO = 11908;

/** Files of the document service, by step id. Any other uploaded document is the PDF guide. */
const DOCUMENT_FILES: Partial<Record<number, string>> = {
  10602: '9003',
  11902: '9002',
  11903: '9003',
  11904: '9004',
  11905: '9005',
  11907: '9006',
};
const VIEW_ONLY_DOCUMENTS = [10602, 11907];

/**
 * An entry holds either webcastId or recordId. The handler spreads it over two nulls, so step
 * 11102 answers with recordId "season-opening" and webcastId null.
 */
const WEBCASTS: Partial<Record<number, object>> = {
  10204: { webcastId: 'listening-to-customers.mp3' },
  11102: { recordId: 'season-opening' },
  11911: { webcastId: 'listening-to-customers.mp3' },
};

/**
 * Also used by the document page in pages.ts, so that the boxid sent here and the page shown there
 * agree on the file. Step 11904 gives 9004.
 */
export const documentFileOf = ({ id }: Step) => DOCUMENT_FILES[id] ?? '9001';

const videoOf = ({ id, uploadType }: Step) => {
  if (uploadType === 'embed')
    return { type: 'embed', url: '{{origin}}/sites/video-channel/caring-for-leather' };
  const url = `${FILM}.mp4`;
  // This step offers no SD or HLS link, which leaves hdLink as the one quality besides url.
  if (id === HD_ONLY_VIDEO) return { type: 'upload', url, sdLink: null, hlsLink: null, hdLink: url };
  return { type: 'upload', url, sdLink: `${url}?quality=sd`, hlsLink: `${FILM}.m3u8`, hdLink: url };
};

const documentOf = (step: Step) =>
  step.uploadType === 'embed'
    ? {
        type: 'embed',
        url: '{{origin}}/sites/size-charts?range=boots&units=mm',
        boxid: null,
        allowdownload: 0,
      }
    : {
        type: 'upload',
        url: null,
        uuid: `document-${step.id}`,
        boxid: documentFileOf(step),
        allowdownload: VIEW_ONLY_DOCUMENTS.includes(step.id) ? 0 : 1,
      };

export const contentEndpoints = [
  contentRoute('/step_text', 'text', ({ step, training }) => ({ content: textOf(step, training) })),
  contentRoute('/step_video', 'video', ({ step }) => videoOf(step)),
  contentRoute('/step_document', 'document', ({ step }) => documentOf(step)),
  contentRoute('/step_iframe', 'iframe', () => ({ url: '{{origin}}/sites/mountain-forecast' })),
  contentRoute('/step_webcast', 'webcast', ({ step }) => ({
    recordId: null,
    webcastId: null,
    ...(WEBCASTS[step.id] ?? { webcastId: 'team-briefing' }),
  })),
  contentRoute('/step_screencast', 'screencast', () => ({ recordId: 'till-walkthrough' })),
  route('GET', '/step_screencast_omatic/:id/true', signedIn, ({ state, learner, param }) => ({
    id: requireStepOfKind(state, learner, param('id'), 'screencast_omatic').step.id,
    videoDetails: { url: `${FILM}.mp4` },
  })),
];
