import { createSelector } from '@reduxjs/toolkit';

import { appCustomization } from '#/core/config/appCustomization';
import { getStepIdFromProps } from '#/core/content/stepUtils';
import { buildDocumentUrl, buildScormUrl, buildScreencastUrl, buildWebcastUrl } from '#/core/content/urls';
import { formatVideoUrl } from '#/core/content/videoUrlUtils';
import { documentForStepFormatter } from '#/core/documents/documentSelectors';
import { getScreenState, TYPE_VIDEO } from '#/core/media/fileUtils';
import type { ScreenFiles } from '#/core/media/mediaReducer';
import { fileUriByScreenFormatter } from '#/core/media/mediaUriFormatters';
import { accessTokenSelector, frontUrlSelector } from '#/core/session/authenticationSelectors';
import { createFlagSelector } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';
import { device } from '#/platform/device';

import type { ViewProps } from '../types';
import { STEP_DOWNLOAD_SHOWING } from './constants';
import { contentOfKindGenerator } from './selectors';
import type { VideoFields } from './types';

/** White-label builds that play the HD file instead of the stream on Android. */
const ANDROID_HD_TENANTS = ['sarnfield', 'wexbridge', 'pelmora'];

/**
 * Whether the players of the open step use its downloaded files. Decided when the step is fetched, so that a change of
 * connection does not restart them.
 */
export const isDownloadShowingSelector = createFlagSelector(STEP_DOWNLOAD_SHOWING);

const downloadedVideosSelector = (state: RootState) =>
  isDownloadShowingSelector(state) ? getScreenState(state, TYPE_VIDEO, 'step') : undefined;

export const textStepGenerator = () =>
  createSelector([contentOfKindGenerator('text')], content => content && { text: content.content ?? '' });

export const iframeStepGenerator = () =>
  createSelector([contentOfKindGenerator('iframe')], content => content && { url: content.url ?? '' });

export const fileUploadStepGenerator = () =>
  createSelector(
    [contentOfKindGenerator('fileupload')],
    content => content && { description: content.description, fileName: content.name, fileUrl: content.url },
  );

export const documentStepGenerator = () => {
  const contentSelector = contentOfKindGenerator('document');
  // The URL holds the current time. It has its own cache so that a download doesn't reload the open page.
  const urlSelector = createSelector(
    [
      contentSelector,
      frontUrlSelector,
      accessTokenSelector,
      (_: RootState, props: ViewProps) => getStepIdFromProps(props),
    ],
    (content, frontUrl, token, stepId) =>
      content && token && stepId ? buildDocumentUrl(frontUrl, stepId, token) : undefined,
  );
  return createSelector(
    [contentSelector, urlSelector, (state: RootState) => state.documents],
    (content, url, documents) => {
      if (!content || !url) return undefined;
      const { type, boxid, allowdownload } = content;
      return {
        documentType: type ?? undefined,
        url,
        canDownload: Boolean(allowdownload && boxid),
        boxid: boxid ?? undefined,
        embedUrl: content.url ?? '',
        box: type === 'upload' && boxid ? documentForStepFormatter(documents, boxid) : undefined,
      };
    },
  );
};

export const scormStepGenerator = () =>
  createSelector([contentOfKindGenerator('scorm'), accessTokenSelector], (content, token) =>
    content && token
      ? { url: buildScormUrl(content.base_url ?? '', content.idtraining ?? '', content.idstep ?? '', token) }
      : undefined,
  );

const getOnlineSource = ({ url, hlsLink, hdLink }: VideoFields) => {
  const prefersHd = device.system !== 'ios' && ANDROID_HD_TENANTS.includes(appCustomization.app.subdomain);
  if (hlsLink && !(prefersHd && hdLink)) return { url: hlsLink, isHls: true };
  return { url: hdLink || url || '', isHls: false };
};

/** On iOS, WebM plays in a web view, which cannot open a downloaded file. */
const getPlayableUri = (videos: ScreenFiles | undefined, url: string) =>
  device.system === 'ios' && /\.webm(?:\?|$)/i.test(url) ? url : fileUriByScreenFormatter(videos, url);

const getOfflineSource = ({ url, sdLink }: VideoFields, videos: ScreenFiles | undefined) => {
  const sdUrl = fileUriByScreenFormatter(videos, sdLink);
  return { url: sdUrl && sdUrl !== url ? sdUrl : getPlayableUri(videos, url ?? ''), isHls: false };
};

type VideoSource = { type: 'regular' | 'embed'; url: string; isHls: boolean };

export const videoStepGenerator = () =>
  createSelector(
    [contentOfKindGenerator('video'), isDownloadShowingSelector, downloadedVideosSelector],
    (content, isDownload, videos): VideoSource | undefined => {
      if (!content) return undefined;
      if (content.type !== 'upload')
        return { type: 'embed', url: formatVideoUrl(content.url ?? ''), isHls: false };
      return {
        type: 'regular',
        ...(isDownload ? getOfflineSource(content, videos) : getOnlineSource(content)),
      };
    },
  );

const toRecording = (url: string, videos: ScreenFiles | undefined) => ({
  type: 'regular' as const,
  url: getPlayableUri(videos, url),
});

export const webcastStepGenerator = () =>
  createSelector([contentOfKindGenerator('webcast'), downloadedVideosSelector], (content, videos) => {
    if (!content) return undefined;
    const recording = toRecording(buildWebcastUrl(content.recordId, content.webcastId), videos);
    const mediaType: 'audio' | 'video' = /\.mp3$/i.test(recording.url) ? 'audio' : 'video';
    return { ...recording, mediaType };
  });

export const screencastStepGenerator = () =>
  createSelector(
    [contentOfKindGenerator('screencast'), downloadedVideosSelector],
    (content, videos) =>
      content && toRecording(content.recordId ? buildScreencastUrl(content.recordId) : '', videos),
  );

export const screencastOmaticStepGenerator = () =>
  createSelector(
    [contentOfKindGenerator('screencast_omatic'), downloadedVideosSelector],
    (content, videos) => content && toRecording(content.url ?? '', videos),
  );

export const ltiStepGenerator = () =>
  createSelector(
    [contentOfKindGenerator('lti')],
    content =>
      content && {
        launchUrl: content.launch_url ?? '',
        launchData: content.launch_data ?? {},
        signature: content.signature ?? '',
        ltiType: content.ltiType ?? undefined,
      },
  );
