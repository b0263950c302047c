import { readList, type ServerList, toArray, valuesOf } from '#/core/api/values';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import type { MediaFileRequest } from '#/core/media/mediaActions';
import { keyById } from '#/core/records';
import { device } from '#/platform/device';

import type { ModuleItem, ModuleType } from '../modules/types';
import type { StepItem, StepStatus } from '../steps/types';
import type { ElementType, Id, Loose, Switch } from '../types';
import { sortByPosition } from '../utils';
import type {
  ProgressKey,
  TrainingAccessPeriod,
  TrainingDesigner,
  TrainingFiltersOptions,
  TrainingListItem,
  TrainingRecord,
  TrainingResults,
  TrainingViewDetails,
} from './types';

const getImageRequests = (trainingId: Id, remoteUri: string | null | undefined): MediaFileRequest[] =>
  remoteUri ? [{ remoteUri, fileName: `training-${trainingId}` }] : [];

export type TrainingListResponse = ServerList<
  Omit<TrainingListItem, 'trainingId' | 'statusType' | 'isBlocked'> & {
    trainingId: Id;
    isBlocked?: Switch | null;
    trainingImgUrlTablet?: string | null;
  }
>;

export const formatTrainings = (response: TrainingListResponse, statusType?: ProgressKey) => {
  const trainings = readList(response).map((entry): TrainingListItem => ({
    trainingId: Number(entry.trainingId),
    trainingTitle: entry.trainingTitle,
    trainingDuration: entry.trainingDuration,
    trainingImgUrl:
      device.isTablet && entry.trainingImgUrlTablet !== undefined
        ? entry.trainingImgUrlTablet
        : entry.trainingImgUrl,
    trainingNbRegisteredUsers: entry.trainingNbRegisteredUsers,
    trainingProgress: entry.trainingProgress,
    trainingPaths: toArray(entry.trainingPaths),
    categories: toArray(entry.categories),
    nbComments: entry.nbComments,
    type: entry.type,
    isBlocked: entry.isBlocked === undefined ? undefined : Boolean(entry.isBlocked),
    trainingCatalogname: entry.trainingCatalogname,
    statusType,
  }));
  return {
    list: trainings.map(({ trainingId }) => trainingId),
    items: Object.fromEntries(trainings.map(training => [training.trainingId, training])),
    images: trainings.flatMap(({ trainingId, trainingImgUrl }) =>
      getImageRequests(trainingId, trainingImgUrl),
    ),
  };
};

/** The tab of My trainings that a progress belongs to. */
export const getProgressKey = (trainingProgress?: number | null): ProgressKey => {
  if (!trainingProgress) return 'not_started';
  return trainingProgress === 100 ? 'completed' : 'in_progress';
};

type StepResponse = { id: Id } & Loose<{
  position: number;
  title: string;
  blocked: Switch;
  userState: StepStatus;
  stepWidget: string;
  score: number | false;
  type: string;
}>;

type ModuleResponse = { id: Id } & Loose<{
  position: number;
  title: string | false;
  type: ModuleType;
  state: string;
  blocked: Switch;
  isModuleAccessible: Switch;
  moduleDelayDate: string;
  sessionSubscribedTo: Loose<{ sessionType: string }>;
  steps: ServerList<StepResponse>;
}>;

type TrainerResponse = Loose<{
  userId: Id;
  userFirstname: string;
  userLastname: string;
  creatorDisplayName: string;
  imageUrl: string;
}>;

export type TrainingViewResponse = Loose<{
  training: { trainingId: Id } & Loose<{
    trainingSequence: number;
    trainingTitle: string;
    trainingType: string;
    duration: number;
    trainingImgUrl: string;
    trainingImgUrlTablet: string;
    trainingDescription: string;
    trainingObjective: string;
    trainingCatalogexternal: Switch;
    trainingCatalogname: string;
    trainingCatalogurl: string;
    nbComments: number;
    nbRegisteredUsers: number;
  }>;
  trainingsession: TrainingAccessPeriod;
  trainingsubscription: Loose<{ progress: number }>;
  unfinishedItem: { type: ElementType; id: Id; isPendingExam?: Switch | null };
  trainers: ServerList<TrainerResponse>;
  modules: ServerList<ModuleResponse>;
}>;

const getStepStatus = (step: StepResponse, parent: ModuleResponse, isSequential: boolean) => {
  if (isSequential && step.blocked) return 'locked';
  return parent.isModuleAccessible ? (step.userState ?? 'notstarted') : 'notaccessible';
};

const formatStep = (step: StepResponse, parent: ModuleResponse, isSequential: boolean): StepItem => ({
  id: Number(step.id),
  title: step.title ?? undefined,
  status: getStepStatus(step, parent, isSequential),
  type: step.stepWidget ?? undefined,
  score: step.score === false ? null : step.score,
  isAccessible: parent.isModuleAccessible == null ? undefined : Boolean(parent.isModuleAccessible),
  moduleDelayDate: parent.moduleDelayDate,
  uploadType: step.type,
});

const formatModule = (entry: ModuleResponse, isSequential: boolean): ModuleItem => ({
  id: Number(entry.id),
  title: entry.title || undefined,
  type: entry.type ?? undefined,
  state: isSequential && entry.blocked ? 'locked' : (entry.state ?? ''),
  stepsList: sortByPosition(valuesOf(entry.steps)).map(({ id }) => Number(id)),
  selectedSessionType: entry.sessionSubscribedTo?.sessionType ?? null,
});

const formatDesigner = (trainer: TrainerResponse): TrainingDesigner => ({
  userId: trainer.userId,
  firstName: trainer.userFirstname ?? '',
  lastName: trainer.userLastname ?? '',
  displayName: trainer.creatorDisplayName ?? '',
  imageUrl: trainer.imageUrl ?? '',
});

/** Splits the view details into the records of the three slices. Throws when a required member is missing. */
export const formatTraining = (response: TrainingViewResponse): TrainingViewDetails => {
  const { training, trainingsession, trainingsubscription, unfinishedItem } = response;
  if (!training || !trainingsession || !trainingsubscription) {
    throw new Error('The view details of the training are incomplete');
  }
  const isSequential = training.trainingSequence === 1;
  const modules = sortByPosition(valuesOf(response.modules));
  const headerImage = device.isTablet ? training.trainingImgUrlTablet : training.trainingImgUrl;
  return {
    training: {
      trainingTitle: training.trainingTitle,
      trainingType: training.trainingType,
      trainingHeaderImgUrl: headerImage,
      trainingDuration: training.duration,
      trainingProgress: trainingsubscription.progress,
      trainingDescription: training.trainingDescription,
      trainingObjective: training.trainingObjective,
      isSequential,
      modules: modules.map(({ id }) => Number(id)),
      trainingSession: {
        trainingSessionStartDate: trainingsession.trainingSessionStartDate,
        trainingSessionEndDate: trainingsession.trainingSessionEndDate,
        trainingSessionStartDateUtc: trainingsession.trainingSessionStartDateUtc,
        trainingSessionEndDateUtc: trainingsession.trainingSessionEndDateUtc,
      },
      trainingCatalogexternal: Boolean(training.trainingCatalogexternal),
      trainingCatalogname: training.trainingCatalogname,
      trainingCatalogurl: training.trainingCatalogurl,
      nbComments: training.nbComments,
      trainingDesigners: valuesOf(response.trainers).map(formatDesigner),
      trainingNbRegisteredUsers: training.nbRegisteredUsers,
      unfinishedItem: unfinishedItem?.type
        ? {
            type: unfinishedItem.type,
            id: Number(unfinishedItem.id),
            isPendingExam: Boolean(unfinishedItem.isPendingExam),
          }
        : false,
    },
    modules: keyById(modules.map(entry => formatModule(entry, isSequential))),
    steps: keyById(
      modules.flatMap(entry => valuesOf(entry.steps).map(step => formatStep(step, entry, isSequential))),
    ),
    images: getImageRequests(training.trainingId, headerImage),
  };
};

export type ResultsResponse = Omit<TrainingResults, 'nbConnection' | 'lastConnection'> &
  Loose<{ nbConnexion: number; lastConnexion: string }>;

export const formatResults = (results: ResultsResponse): TrainingResults => ({
  totalTime: results.totalTime,
  progress: results.progress,
  score: results.score,
  averageScore: results.averageScore,
  nbConnection: results.nbConnexion,
  lastConnection: results.lastConnexion,
});

type OptionResponse = { id: Id } & Loose<{ name: string; imageUrl: string }>;

export type FiltersOptionsResponse = {
  categories?: ServerList<OptionResponse>;
  paths?: ServerList<OptionResponse>;
};

export const formatFiltersOptions = (response?: FiltersOptionsResponse | null): TrainingFiltersOptions => ({
  ...(response?.categories != null && {
    categories: valuesOf(response.categories).map(({ id, name, imageUrl }) => ({
      value: Number(id),
      title: name ?? '',
      imageUrl: imageUrl ?? undefined,
    })),
  }),
  ...(response?.paths != null && {
    trainingPaths: valuesOf(response.paths).map(({ id, name }) => ({ value: id, title: name ?? '' })),
  }),
});

const getAccessMessage = ({
  trainingSessionStartDate: start,
  trainingSessionEndDate: end,
  trainingSessionStartDateUtc: startUtc,
  trainingSessionEndDateUtc: endUtc,
}: TrainingAccessPeriod) => {
  if (!start || !end || !startUtc || !endUtc) return undefined;
  // The server's date format sorts as text.
  const now = DateUtils.currentUtcMysqlDate();
  if (startUtc > now) {
    return i18n.t('training_session_not_started_yet', {
      startDate: DateUtils.formatDate(start),
      endDate: DateUtils.formatDate(end),
    });
  }
  return endUtc < now ? i18n.t('training_session_over') : undefined;
};

/** The message that replaces a training outside its access period. */
export const formatSessionError = (training: TrainingRecord | undefined) => {
  const message = getAccessMessage(training?.trainingSession ?? {});
  return message && `${message}\n${i18n.t('training_session_contact')}`;
};
