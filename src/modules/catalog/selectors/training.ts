import { createSelector } from '@reduxjs/toolkit';

import { getTrainingType } from '#/core/content/trainingUtils';
import { formatVideoUrl } from '#/core/content/videoUrlUtils';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { LinkService } from '#/core/services/LinkService';
import type { RootState } from '#/core/store/state';
import { brandImages } from '#/images/images';
import { escapeHtml } from '#/kit/text/plainText';
import { device } from '#/platform/device';

import { getLanguageName } from '../catalogUtils';
import type { CatalogTraining } from '../types';

export const trainingSelector = (state: RootState, trainingId: number) => state.catalog.items[trainingId];

export const trainingLastFetchDateSelector = (state: RootState, trainingId: number) =>
  trainingSelector(state, trainingId)?.lastFetchDate ?? null;

export const isExternalSelector = (state: RootState, trainingId: number) =>
  Boolean(trainingSelector(state, trainingId)?.isExternal);

export const canWriteReviewSelector = (state: RootState, trainingId: number) =>
  trainingSelector(state, trainingId)?.canWriteReview ?? false;

const toHeading = (training: CatalogTraining) => {
  const { bannerUrl, duration, nbRegistered = 0, nbComments = 0 } = training;
  const type = training.isExternal ? training.externalCatalogName : getTrainingType(training.type ?? '');
  return {
    bannerImage: bannerUrl
      ? { uri: bannerUrl }
      : brandImages[device.isTablet ? 'training-banner-tablet' : 'training-banner-mobile'],
    title: training.title ?? '',
    image: training.imageUrl ?? training.trainingImgUrl ?? '',
    type: type || i18n.t('blended_training'),
    nbRegisteredText: i18n.t('participant', { count: nbRegistered, number: nbRegistered }),
    durationText: duration ? DateUtils.clockFormatTime(duration) : '',
    nbCommentsText: i18n.t('comment', { count: nbComments, number: nbComments }),
    hasCertificate: training.hasCertificate,
  };
};

export type TrainingHeadingData = ReturnType<typeof toHeading>;

export const trainingHeadingGenerator = () =>
  createSelector([trainingSelector], training => training && toHeading(training));

const toWebUrl = (url = '') => (!url || LinkService.isWebUrl(url) ? url : `http://${url}`);

export const descriptionGenerator = () =>
  createSelector([trainingSelector], training => {
    if (!training) return undefined;
    const hasVideo = Boolean(training.videoUrlEmbed || training.videoUrlUpload);
    const text = training.trainingShortDescription || i18n.t(hasVideo ? 'access_video' : 'no_descriptions');
    return {
      shortDescription: `<p style="margin-top: 0; margin-bottom: 0">${text}</p>`,
      rules: training.trainingRulesUrl,
      presentation: training.trainingPresentationUrl,
      externalUrl: toWebUrl(training.externalUrl?.trim()),
      hasDescription: Boolean(training.trainingShortDescription) || hasVideo,
      canDownloadTrainingProgram: training.canDownloadTrainingProgram ?? false,
    };
  });

const toVideoHtml = ({ videoUrlEmbed, videoUrlUpload }: CatalogTraining) => {
  if (videoUrlEmbed) return `<iframe src="${escapeHtml(formatVideoUrl(videoUrlEmbed))}"></iframe>`;
  return videoUrlUpload ? `<p><video src="${escapeHtml(videoUrlUpload)}"></video></p>` : '';
};

export const fullDescriptionGenerator = () =>
  createSelector([trainingSelector], training => {
    if (!training) return '';
    return (training.description ?? '') + toVideoHtml(training) || `<p>${i18n.t('no_descriptions')}</p>`;
  });

export const detailsGenerator = () =>
  createSelector([trainingSelector], training => {
    if (!training) return undefined;
    const { companyName, defaultLanguage, translations = [], creators = [], keywords = [] } = training;
    const names = creators.map(({ firstName, lastName, username }) =>
      firstName && lastName ? `${firstName} ${lastName}` : username,
    );
    return {
      companyName,
      languages: [defaultLanguage, ...translations].map(getLanguageName).filter(Boolean).join(', '),
      creators: names.join(', ') || i18n.t('no_designer'),
      keywords,
    };
  });

export const objectivesGenerator = () =>
  createSelector([trainingSelector], training => training?.objective || `<p>${i18n.t('no_objective')}</p>`);

export const skillsGenerator = () => createSelector([trainingSelector], training => training?.skills ?? []);

export const userReviewGenerator = () =>
  createSelector([trainingSelector], training =>
    training?.userReview
      ? { ...training.userReview, date: DateUtils.formatDate(training.userReview.date) }
      : null,
  );

export interface ShareUserRow {
  id: string;
  displayName: string;
}

export const usersAvailableToShareTrainingSelector = createSelector(
  [
    (state: RootState) => state.catalog.usersAvailableToShareTraining,
    (_: RootState, trainingId: number) => trainingId,
  ],
  (found, trainingId): ShareUserRow[] =>
    String(found.trainingId) === String(trainingId)
      ? Object.entries(found.users).map(([id, user]) => ({ ...user, id }))
      : [],
);
