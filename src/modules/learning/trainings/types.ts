import type { ImageSourcePropType } from 'react-native';

import type { ServerList } from '#/core/api/values';
import type { MediaFileRequest } from '#/core/media/mediaActions';
import type { IconName } from '#/fonts/icons/IconName';

import type { ModuleItem } from '../modules/types';
import type { StepItem } from '../steps/types';
import type { ById, ElementType, Id, Loose } from '../types';

export type ProgressKey = 'not_started' | 'in_progress' | 'completed';

/** A field that the response lacks stays undefined, so that merging keeps the stored value. */
export type TrainingListItem = { trainingId: number } & Loose<{
  /** The tab of My trainings. Null if no list names the training any more. */
  statusType: ProgressKey;
  trainingTitle: string;
  /** In minutes. */
  trainingDuration: number;
  trainingImgUrl: string;
  trainingNbRegisteredUsers: number;
  trainingProgress: number;
  trainingPaths: ServerList<{ id: Id }>;
  categories: ServerList<{ id: Id }>;
  nbComments: number;
  type: string;
  isBlocked: boolean;
  trainingCatalogname: string;
}>;

/** The first two dates are the ones to show; the others are the same moments in UTC. */
export type TrainingAccessPeriod = Loose<{
  trainingSessionStartDate: string;
  trainingSessionEndDate: string;
  trainingSessionStartDateUtc: string;
  trainingSessionEndDateUtc: string;
}>;

/** The first element left to do. `isPendingExam`: only the correction of an exam is missing. */
type UnfinishedItemRef = { type: ElementType; id: number; isPendingExam: boolean };

export type TrainingDesigner = {
  userId?: Id | null;
  firstName: string;
  lastName: string;
  displayName: string;
  imageUrl: string;
};

export type TrainingDetail = {
  isSequential: boolean;
  modules: number[];
  trainingSession: TrainingAccessPeriod;
  trainingCatalogexternal: boolean;
  trainingDesigners: TrainingDesigner[];
  unfinishedItem: UnfinishedItemRef | false;
} & Loose<{
  trainingTitle: string;
  trainingType: string;
  trainingHeaderImgUrl: string;
  trainingDuration: number;
  trainingProgress: number;
  trainingDescription: string;
  trainingObjective: string;
  trainingCatalogname: string;
  trainingCatalogurl: string;
  nbComments: number;
  trainingNbRegisteredUsers: number;
}>;

export type TrainingViewDetails = {
  training: TrainingDetail;
  modules: ById<ModuleItem>;
  steps: ById<StepItem>;
  images: MediaFileRequest[];
};

export type TrainingResults = Loose<{
  /** In seconds. */
  totalTime: number;
  progress: number;
  score: number;
  averageScore: number;
  nbConnection: number;
  lastConnection: string;
}>;

export type FinishedTrainingData = {
  training?: { imgUrl?: string | null; type?: string };
  trainingsubscription: Loose<{ totalTime: number; score: number }>;
  certificateUrl?: string;
  path?: { imgUrl?: string | null; type?: string; title: string };
  pathTrainings?: {
    trainingId: number;
    currentTraining: boolean;
    imgUrl?: string | null;
    trainingTitle: string;
    progress: number;
    type?: string;
  }[];
  nextTraining?: number;
};

/** A training's fields, merged from the list, view details, results and end check responses. */
export type TrainingRecord = Partial<TrainingListItem & TrainingDetail> & {
  /** When the view details were stored. */
  lastFetchDate?: number;
  results?: TrainingResults & { lastFetchDate: number };
  finishedData?: FinishedTrainingData;
  nbSkills?: number;
};

export type TrainingFiltersOptions = {
  categories?: { value: number; title: string; imageUrl?: string }[];
  trainingPaths?: { value: Id; title: string }[];
};

export type TrainingEndEntry = {
  image?: ImageSourcePropType | null;
  title: string;
  subtitle?: string;
  infos?: { icon: IconName; value: string }[];
  /** Within a path's list: the training that has just ended. */
  isCurrent?: boolean;
  isUnderline?: boolean;
};

export type UnfinishedElement = TrainingEndEntry & { isPendingExam: boolean } & (
    { type: 'step'; stepId: number; stepType: string } | { type: 'sessions'; moduleId: number }
  );

export type TrainingEndView = {
  image: ImageSourcePropType;
  title: string;
  /** Holds the training's title between bold markers. */
  subtitle: string;
  item: TrainingEndEntry;
  listTitle?: string;
  listItems?: TrainingEndEntry[];
  mainButtonText: string;
  backButtonText?: string;
  mainButtonCallback: () => void;
  backButtonCallback: () => void;
};
