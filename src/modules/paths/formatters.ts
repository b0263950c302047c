import { type PageResponse, readPage } from '#/core/api/pages';
import { type Id, type ServerList, valuesOf } from '#/core/api/values';
import type { Switch } from '#/modules/learning';
import { device } from '#/platform/device';

/** A training of the ongoing list or of a path; the two name several fields differently. */
export type HomeTrainingResponse = {
  trainingId: Id;
  type?: string | null;
  trainingTitle?: string | null;
  trainingImgUrlTablet?: string | null;
  trainingImgUrl?: string | null;
  imageUrl?: string | null;
  trainingProgress?: number | null;
  trainingsubscriptionProgress?: number | null;
  trainingNbRegisteredUsers?: number | null;
  nbRegisteredUsers?: number | null;
  nbComments?: number | null;
  trainingDuration?: number | null;
  isBlocked?: Switch | null;
  blocked?: Switch | null;
};

export type TrainingPathResponse = {
  id: Id;
  name?: string | null;
  type?: string | null;
  imageUrl?: string | null;
  progress?: number | null;
  score?: number | null;
  totaltime?: number | null;
  pathtrainingDuration?: number | null;
  nbRegisteredUsers?: number | null;
  nbComments?: number | null;
  trainings?: ServerList<HomeTrainingResponse>;
};

export type PathsPageResponse = PageResponse<TrainingPathResponse>;

export const formatTraining = (training: HomeTrainingResponse) => ({
  trainingId: training.trainingId,
  trainingType: training.type,
  trainingTitle: training.trainingTitle,
  imageUri:
    (device.isTablet && training.trainingImgUrlTablet) || training.trainingImgUrl || training.imageUrl || '',
  trainingProgress: (training.trainingProgress ?? training.trainingsubscriptionProgress) || 0,
  trainingRegisteredUsersCount: training.trainingNbRegisteredUsers ?? training.nbRegisteredUsers ?? 0,
  trainingCommentsCount: training.nbComments,
  trainingDuration: training.trainingDuration,
  isBlocked: Boolean(training.isBlocked ?? training.blocked),
});

export type HomeTraining = ReturnType<typeof formatTraining>;

export const formatTrainingPathItem = (path: TrainingPathResponse) => ({
  trainingPathProgress: path.progress || 0,
  trainingPathTimeSpent: path.totaltime || 0,
  trainingPathTitle: path.name || '',
  trainingPathDuration: path.pathtrainingDuration || 0,
  trainingPathRegisteredUsersCount: path.nbRegisteredUsers || 0,
  trainingPathScore: path.score || 0,
  trainingPathImageUrl: path.imageUrl || null,
  trainingPathType: path.type,
  trainingPathCommentsCount: path.nbComments || 0,
  // A list may leave them out, and then keeps those of an opened path.
  trainings: path.trainings == null ? undefined : valuesOf(path.trainings).map(formatTraining),
});

export type TrainingPath = ReturnType<typeof formatTrainingPathItem>;

export const formatTrainingPaths = (response: PathsPageResponse) => {
  const { entries: paths, ...paging } = readPage(response);
  return {
    list: paths.map(({ id }) => Number(id)),
    items: Object.fromEntries(paths.map(path => [Number(path.id), formatTrainingPathItem(path)])),
    ...paging,
  };
};

export type PathsPage = ReturnType<typeof formatTrainingPaths>;
