import { getTrainingTypeByKey } from '#/core/content/trainingUtils';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import type { ListCardRow } from '#/kit/cards/ListCard.types';
import { formatFiguresRow } from '#/modules/learning';

import type { HomeTraining, TrainingPath } from './formatters';

export const formatTrainingForCard = (training: HomeTraining, id: number | string) => {
  const data: ListCardRow[] = [
    { type: 'PROGRESS', data: [{ progress: training.trainingProgress }] },
    formatFiguresRow('training', {
      users: training.trainingRegisteredUsersCount,
      time: DateUtils.clockFormatTime(training.trainingDuration),
      comments: training.trainingCommentsCount ?? 0,
    }),
  ];
  return {
    id: Number(id),
    title: training.trainingTitle ?? '',
    subtitle: getTrainingTypeByKey(training.trainingType),
    imageUri: training.imageUri,
    progress: training.trainingProgress,
    // Earlier versions stored a number, on which Android crashes.
    disabled: Boolean(training.isBlocked),
    data,
  };
};

export type HomeTrainingCard = ReturnType<typeof formatTrainingForCard>;

/** Turns a stored path into its card. */
export const reducerToSelector = (path: TrainingPath | null | undefined, id: number | undefined) => {
  if (!path || !id) return null;
  const data: ListCardRow[] = [
    {
      type: 'PROGRESS',
      data: [
        { progress: path.trainingPathProgress },
        { title: i18n.t('score'), progress: path.trainingPathScore },
      ],
    },
    formatFiguresRow('trainingPath', {
      users: path.trainingPathRegisteredUsersCount,
      time: i18n.t('time_spent_x_duration', {
        timeSpent: DateUtils.clockFormatTime(path.trainingPathTimeSpent),
        duration: DateUtils.clockFormatTime(path.trainingPathDuration),
      }),
      comments: path.trainingPathCommentsCount,
    }),
  ];
  return {
    id,
    title: path.trainingPathTitle,
    subtitle: getTrainingTypeByKey(path.trainingPathType),
    imageUri: path.trainingPathImageUrl,
    data,
    trainings: (path.trainings ?? []).map(training => formatTrainingForCard(training, training.trainingId)),
  };
};

export type PathCard = NonNullable<ReturnType<typeof reducerToSelector>>;
