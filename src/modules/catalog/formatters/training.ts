import { type Numeric, type ServerList, type Text, toInteger, valuesOf } from '#/core/api/values';
import { device } from '#/platform/device';

import { MODULES_TYPES, type RegistrationStatus } from '../constants';
import {
  formatModuleSession,
  formatSessionGroups,
  type ModuleSessionResponse,
  type SessionGroupResponse,
} from './sessions';

interface TrainingFields {
  trainingTitle?: string;
  trainingType?: string;
  nbComments?: number | null;
  eduduration?: Numeric | null;
  totalModuleDuration?: Numeric | null;
  trainingDescription?: Text;
  trainingShortDescription?: Text;
  trainingObjective?: Text;
  trainingCatalogexternal?: unknown;
  trainingCatalogname?: Text;
  trainingCatalogurl?: Text;
  trainingRegistration?: unknown;
  registertype?: Text;
  languageTraduce?: Text;
  translations?: ServerList<{ traduce: string }>;
  trainingImgUrlTablet?: Text;
  trainingImgUrlMobile?: Text;
  trainingBannerUrlTablet?: Text;
  trainingBannerUrlMobile?: Text;
  trainingReglementUrl?: Text;
  trainingPrezUrl?: Text;
  externalurl?: Text;
  trainingPrice?: Text;
  canDownloadTrainingProgram?: boolean;
  urlvideo?: Text;
  trainingVideoUrlMobile?: Text;
}

interface ModuleResponse {
  moduleId: Numeric;
  moduleTitle: string;
  moduleDescription?: Text;
  moduleModuletype: string;
  modulePhysicalType?: string;
  steps?: Record<string, unknown> | null;
  sessions?: ServerList<ModuleSessionResponse>;
}

interface PrerequisiteResponse {
  trainingId: Numeric;
  trainingTitle: string;
  imageUrlMobile?: Text;
  isAccessible: boolean;
  isDone: boolean;
}

/** Its keys are cased differently from those in a page of reviews. */
interface UserReviewResponse {
  reviewUserfirstname?: Text;
  reviewUserlastname?: Text;
  reviewValue?: Numeric | null;
  reviewTitle?: Text;
  reviewReviewcontent?: Text;
  reviewCreatedate?: Text;
  userImgUrl?: Text;
  userImgUrlTablet?: Text;
  reviewUserdisplayname?: Text;
  reviewShare?: unknown;
}

export interface TrainingResponse {
  training?: TrainingFields;
  TrainingCompany?: { name?: Text } | null;
  nbRegisteredValidated?: number | null;
  certificat?: unknown;
  registered?: RegistrationStatus | false | null;
  blocked?: boolean;
  prerequisitesDone?: { areDone: boolean; details?: ServerList<PrerequisiteResponse> };
  modules?: ServerList<ModuleResponse>;
  sessionGroups?: ServerList<SessionGroupResponse>;
  keywords?: ServerList<{ id: number; name: string }>;
  trainers?: ServerList<{ userUsername: string; userFirstname?: Text; userLastname?: Text }>;
  userReview?: UserReviewResponse | null;
  canWriteReview?: boolean;
  skills?: ServerList<{ id: number; title: string }>;
}

const formatModule = (module: ModuleResponse) => ({
  id: toInteger(module.moduleId),
  title: module.moduleTitle,
  description: module.moduleDescription || '',
  type: module.moduleModuletype,
  ...(module.moduleModuletype === MODULES_TYPES.ONLINE && { steps: { ...module.steps } }),
  ...(module.moduleModuletype === MODULES_TYPES.PHYSICAL && {
    physicalType: module.modulePhysicalType,
    sessions: valuesOf(module.sessions).map(formatModuleSession),
  }),
});

export type CatalogModule = ReturnType<typeof formatModule>;

const formatPrerequisite = ({
  trainingId,
  trainingTitle,
  imageUrlMobile,
  isAccessible,
  isDone,
}: PrerequisiteResponse) => ({
  trainingId: toInteger(trainingId),
  trainingTitle,
  imageUrl: imageUrlMobile,
  isAccessible,
  isDone,
});

export type PrerequisiteRow = ReturnType<typeof formatPrerequisite>;

const formatUserReview = (review: UserReviewResponse) => ({
  userFirstName: review.reviewUserfirstname || '',
  userLastName: review.reviewUserlastname || '',
  value: toInteger(review.reviewValue),
  title: review.reviewTitle || '',
  content: review.reviewReviewcontent || '',
  date: review.reviewCreatedate || '',
  userImgUrl: (device.isTablet ? review.userImgUrlTablet : review.userImgUrl) || '',
  userDisplayName: review.reviewUserdisplayname || '',
  isShared: Boolean(review.reviewShare),
});

const formatTrainingFields = (training: TrainingFields) => ({
  title: training.trainingTitle,
  type: training.trainingType,
  nbComments: training.nbComments || 0,
  duration: toInteger(training.eduduration || training.totalModuleDuration),
  description: training.trainingDescription || '',
  objective: training.trainingObjective || '',
  isExternal: Boolean(training.trainingCatalogexternal),
  externalCatalogName: training.trainingCatalogname || '',
  externalCatalogUrl: training.trainingCatalogurl || '',
  defaultLanguage: training.languageTraduce || '',
  translations: valuesOf(training.translations).map(({ traduce }) => traduce),
  imageUrl: (device.isTablet ? training.trainingImgUrlTablet : training.trainingImgUrlMobile) || '',
  bannerUrl: (device.isTablet ? training.trainingBannerUrlTablet : training.trainingBannerUrlMobile) || '',
  trainingRulesUrl: training.trainingReglementUrl || '',
  trainingPresentationUrl: training.trainingPrezUrl || '',
  trainingShortDescription: training.trainingShortDescription || '',
  externalUrl: training.externalurl || '',
  price: training.trainingPrice,
  canDownloadTrainingProgram: training.canDownloadTrainingProgram,
  videoUrlEmbed: training.urlvideo || '',
  videoUrlUpload: training.trainingVideoUrlMobile || '',
});

export const formatTraining = (response: TrainingResponse) => {
  const { training = {}, prerequisitesDone, sessionGroups, userReview } = response;
  if (!prerequisitesDone) throw new Error('The training details have no prerequisitesDone');
  const modules = valuesOf(response.modules).map(formatModule);
  return {
    ...formatTrainingFields(training),
    hasCertificate: Boolean(response.certificat),
    nbRegistered: response.nbRegisteredValidated || 0,
    registration: {
      canRegister: Boolean(training.trainingRegistration),
      registerType: training.registertype,
      registrationStatus: response.registered || null,
      isBlocked: Boolean(response.blocked),
    },
    prerequisites: {
      areDone: prerequisitesDone.areDone,
      details: valuesOf(prerequisitesDone.details).map(formatPrerequisite),
    },
    modules,
    // The key is always set, so that it overwrites the groups of an earlier response.
    sessionGroups: sessionGroups ? formatSessionGroups(sessionGroups) : undefined,
    hasPhysicalModule: modules.some(({ type }) => type === MODULES_TYPES.PHYSICAL),
    companyName: response.TrainingCompany?.name || '',
    keywords: valuesOf(response.keywords),
    creators: valuesOf(response.trainers).map(trainer => ({
      username: trainer.userUsername,
      firstName: trainer.userFirstname,
      lastName: trainer.userLastname,
    })),
    canWriteReview: response.canWriteReview ?? false,
    userReview: userReview ? formatUserReview(userReview) : null,
    skills: valuesOf(response.skills).map(({ id, title }) => ({ id, title })),
  };
};

export type CatalogTrainingDetail = ReturnType<typeof formatTraining>;
