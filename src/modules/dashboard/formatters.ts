import { type Id, readList, type ServerList, type Text, valuesOf } from '#/core/api/values';
import {
  formatTraining,
  formatTrainingPathItem,
  type HomeTrainingResponse,
  type TrainingPathResponse,
} from '#/modules/paths';
import { device } from '#/platform/device';

import { CUSTOM_FIELD_LINKS, FIXED_LINKS } from './quickLinks';

export type UpcomingSessionResponse = {
  sessionId: Id;
  moduleTitle?: Text;
  trainingTitle?: Text;
  trainingImgTablet?: Text;
  trainingImgMobile?: Text;
  sessionLocation?: Text;
  sessionRoom?: Text;
  sessionStartDate?: Text;
  sessionEndDate?: Text;
};

export type TrainingPathsResponse = {
  pathtrainings?: ServerList<TrainingPathResponse>;
} | null;

export type CustomFieldResponse = { customfieldLabel: string; userChoice?: Text };

export type QuickLink = { name: string; url: string };

const toSection = <Entry, Item>(
  entries: Entry[],
  idOf: (entry: Entry) => Id,
  format: (entry: Entry) => Item,
) => {
  const keyOf = (entry: Entry) => parseInt(String(idOf(entry)), 10);
  return {
    list: entries.map(keyOf),
    items: Object.fromEntries(entries.map(entry => [keyOf(entry), format(entry)])),
  };
};

const formatUpcomingSession = (session: UpcomingSessionResponse) => ({
  id: session.sessionId,
  moduleTitle: session.moduleTitle,
  trainingTitle: session.trainingTitle,
  imageUri: device.isTablet ? session.trainingImgTablet : session.trainingImgMobile,
  sessionPlace: (session.sessionLocation || session.sessionRoom || '').trim() || null,
  sessionStartDate: session.sessionStartDate,
  sessionEndDate: session.sessionEndDate,
});

export type HomeUpcomingSession = ReturnType<typeof formatUpcomingSession>;

export const formatUpcomingSessions = (sessions: ServerList<UpcomingSessionResponse>) =>
  toSection(valuesOf(sessions), ({ sessionId }) => sessionId, formatUpcomingSession);

export const formatTrainings = (trainings: ServerList<HomeTrainingResponse>) =>
  toSection(readList(trainings), ({ trainingId }) => trainingId, formatTraining);

/** Paths keyed by id come out in ascending order of their ids, like all integer keys. */
export const formatTrainingPaths = (answer: TrainingPathsResponse) =>
  toSection(valuesOf(answer?.pathtrainings), ({ id }) => id, formatTrainingPathItem);

export const formatQuickLinks = (customFields: ServerList<CustomFieldResponse>): QuickLink[] => [
  ...readList(customFields).flatMap(({ customfieldLabel, userChoice }) => {
    const name = CUSTOM_FIELD_LINKS.get(customfieldLabel);
    return name && userChoice ? [{ name, url: userChoice }] : [];
  }),
  ...FIXED_LINKS,
];
