import { type ServerList, valuesOf } from '#/core/api/values';
import { settings } from '#/core/config/settings';
import { getPathType, getTrainingType } from '#/core/content/trainingUtils';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { illustrations } from '#/images/images';
import { textRuns } from '#/kit/text/textRuns';

import type { Id, Loose, Switch } from '../types';
import type {
  FinishedTrainingData,
  TrainingEndEntry,
  TrainingEndView,
  TrainingRecord,
  UnfinishedElement,
} from './types';

type Delivery = Loose<{ imgUrl: string; online: Switch; physical: Switch }>;

export type TrainingFinishedResponse = Loose<{
  done: boolean;
  trainingDetails: Delivery;
  trainingSubscriptionDetails: Loose<{ totalTime: number; score: number | false }>;
  certificate: Loose<{ iconName: string; imgUrl: string }>;
  pathDetails: Loose<{
    pathImgUrl: string;
    pathTitle: string;
    pathOnline: Switch;
    pathPhysical: Switch;
    pathBlended: Switch;
  }>;
  path: ServerList<
    Delivery & { trainingId: Id } & Loose<{
        currentTraining: Switch;
        trainingTitle: string;
        progress: number;
      }>
  >;
  nextTraining: Id;
}>;

const getTypeKey = ({ online, physical }: Delivery, blended = online && physical) => {
  if (blended) return 'blended';
  if (online) return 'elearning';
  return physical ? 'physical' : undefined;
};

export const formatTrainingFinished = ({
  trainingDetails,
  trainingSubscriptionDetails,
  certificate,
  pathDetails,
  path,
  nextTraining,
}: TrainingFinishedResponse): FinishedTrainingData => ({
  training: trainingDetails
    ? { imgUrl: trainingDetails.imgUrl, type: getTypeKey(trainingDetails) }
    : undefined,
  trainingsubscription: {
    totalTime: trainingSubscriptionDetails?.totalTime,
    score: trainingSubscriptionDetails?.score === false ? null : trainingSubscriptionDetails?.score,
  },
  certificateUrl: certificate?.iconName
    ? settings.certificateIconBaseUrl + certificate.iconName
    : certificate?.imgUrl || undefined,
  path: pathDetails
    ? {
        imgUrl: pathDetails.pathImgUrl,
        type: getTypeKey(
          { online: pathDetails.pathOnline, physical: pathDetails.pathPhysical },
          Boolean(pathDetails.pathBlended),
        ),
        title: pathDetails.pathTitle ?? '',
      }
    : undefined,
  pathTrainings: valuesOf(path).map(entry => ({
    trainingId: Number(entry.trainingId),
    currentTraining: Boolean(entry.currentTraining),
    imgUrl: entry.imgUrl,
    trainingTitle: entry.trainingTitle ?? '',
    progress: entry.progress || 0,
    type: getTypeKey(entry),
  })),
  nextTraining: nextTraining ? Number(nextTraining) : undefined,
});

const goBack = () => NavigationService.goBack();

const backOnly = () => ({
  mainButtonText: i18n.t('back'),
  mainButtonCallback: goBack,
  backButtonCallback: goBack,
});

const boldTitle = ({ trainingTitle }: TrainingRecord) => ({
  trainingTitle: textRuns.wrapTextInBold(trainingTitle ?? ''),
});

const openElement = (trainingId: number, element: UnfinishedElement) => {
  const { title } = element;
  if (element.type === 'step') {
    NavigationService.replace('Step', {
      trainingId,
      stepId: element.stepId,
      title,
      stepType: element.stepType,
    });
  } else {
    NavigationService.replace('Sessions', { trainingId, moduleId: element.moduleId, title });
  }
};

export const formatTrainingUnfinishedForScreen = (
  training: TrainingRecord,
  unfinished: UnfinishedElement,
  username: string,
  trainingId: number,
): TrainingEndView =>
  unfinished.isPendingExam
    ? {
        image: illustrations.trophy,
        title: i18n.t('congratulations_user', { username }),
        subtitle: i18n.t('training_pending_exam', boldTitle(training)),
        item: unfinished,
        ...backOnly(),
      }
    : {
        image: illustrations.warning,
        title: i18n.t('be_careful', { username }),
        subtitle: i18n.t('training_unfinished', boldTitle(training)),
        item: unfinished,
        mainButtonText: i18n.t('keep_learning'),
        mainButtonCallback: () => openElement(trainingId, unfinished),
        backButtonText: i18n.t('back'),
        backButtonCallback: goBack,
      };

const toImage = (uri: string | null | undefined) => (uri ? { uri } : null);

const getInfos = ({ trainingsubscription: { totalTime, score } }: FinishedTrainingData) => {
  const infos: TrainingEndEntry['infos'] = [];
  if (totalTime) infos.push({ icon: 'time', value: DateUtils.clockSecondFormatTime(totalTime) });
  if (score != null) infos.push({ icon: 'bullseye', value: `${score}%` });
  return infos;
};

const getPathEntries = (data: FinishedTrainingData) =>
  (data.pathTrainings ?? []).map(
    ({ imgUrl, trainingTitle, type = '', progress, currentTraining }): TrainingEndEntry => ({
      image: toImage(imgUrl),
      title: trainingTitle,
      subtitle: getTrainingType(type),
      infos: currentTraining ? getInfos(data) : [{ icon: 'tachometer', value: `${progress}%` }],
      isCurrent: currentTraining,
    }),
  );

const getPathButtons = ({ nextTraining, pathTrainings }: FinishedTrainingData) => {
  if (!nextTraining) return backOnly();
  const title = pathTrainings?.find(({ trainingId }) => trainingId === nextTraining)?.trainingTitle ?? '';
  return {
    mainButtonText: i18n.t('next_training'),
    mainButtonCallback: () =>
      NavigationService.popToMainAndNavigate('Training', { trainingId: nextTraining, title }),
    backButtonText: i18n.t('back'),
    backButtonCallback: goBack,
  };
};

export const formatTrainingFinishedForScreen = (
  training: TrainingRecord,
  data: FinishedTrainingData,
  username: string,
): TrainingEndView | undefined => {
  const greeting = {
    image: toImage(data.certificateUrl) ?? illustrations.trophy,
    title: i18n.t('congratulations_user', { username }),
    subtitle: i18n.t('training_finished', boldTitle(training)),
  };
  if (data.training) {
    const { imgUrl, type = '' } = data.training;
    const title = training.trainingTitle ?? '';
    const item = { image: toImage(imgUrl), title, subtitle: getTrainingType(type), infos: getInfos(data) };
    return { ...greeting, item, ...backOnly() };
  }
  if (!data.path) return undefined;
  const { imgUrl, title, type = '' } = data.path;
  return {
    ...greeting,
    item: { image: toImage(imgUrl), title, subtitle: getPathType(type), isUnderline: true },
    listTitle: i18n.t('training_path'),
    listItems: getPathEntries(data),
    ...getPathButtons(data),
  };
};
