import { i18n } from '#/core/i18n/i18n';
import type { Activity } from '#/platform/directLine/types';

import { attachmentTypes, type BotAttachment, type BotMessage, type BotStatistics } from './types';

type Figures = {
  finishedTrainingsCount?: number;
  quizAndExamsSuccessRate?: number;
  timeSpentOnTrainings?: { spentHours?: number; spentMinutes?: number } | null;
  userExperiencePoints?: number;
  upcomingSessionsCount?: number;
  evaluationsToFillCount?: number;
};

/** The fields of every kind of card; each kind sends its own. */
type BackendData = Figures & {
  action?: string;
  trainingId: number;
  trainingTitle: string;
  trainingImgUrl?: string;
  trainingsubscriptionProgress?: number;
  trainingProgress?: number;
  itemTitle: string;
  itemImgUrl?: string;
  id: number;
  text: string;
  url?: string;
  createddate?: string;
  userStatistics?: Figures;
  anyLastWeekStatistics?: unknown;
  anyUpcomingStatistics?: unknown;
};

type Icons = Partial<Record<string, string>>;

type CardContent = {
  customData?: { type?: string; backendData?: BackendData; extraData?: Icons | null };
  body?: ({ text?: string } | null)[];
};

type Row = BotStatistics['data'][number];

/** A row whose figure is 0 or missing is left out. */
const row = (figure: number | undefined, icon: string | undefined, title: string, value?: string): Row[] =>
  figure ? [{ value: value ?? figure, icon, title }] : [];

const formatLastWeekRows = (figures: Figures, icons: Icons) => {
  const {
    finishedTrainingsCount: count = 0,
    quizAndExamsSuccessRate: rate,
    userExperiencePoints: points,
  } = figures;
  const hours = Number(figures.timeSpentOnTrainings?.spentHours ?? 0);
  const minutes = Number(figures.timeSpentOnTrainings?.spentMinutes ?? 0);
  const time = i18n.t('time.hours_minutes', { hours, minutes: String(minutes).padStart(2, '0') });
  return [
    ...row(count, icons.finishedTrainingsIcon, i18n.t('bot_stats.training_finished', { count })),
    ...row(
      rate,
      icons.quizAndExamsSuccessRateIcon,
      i18n.t('bot_stats.of_success_rate_in_quizzes_and_exams'),
      `${rate}%`,
    ),
    ...row(hours + minutes, icons.timeSpentOnTrainingsIcon, i18n.t('bot_stats.spent_on_trainings'), time),
    ...row(points, icons.userExperiencePointsIcon, i18n.t('bot_stats.gained'), `${points} XP`),
  ];
};

const formatUpcomingRows = (figures: Figures, icons: Icons) => {
  const { upcomingSessionsCount: sessions = 0, evaluationsToFillCount: evaluations = 0 } = figures;
  return [
    ...row(sessions, icons.upcomingSessionsIcon, i18n.t('bot_stats.session_this_week', { count: sessions })),
    ...row(
      evaluations,
      icons.evaluationsToFillIcon,
      i18n.t('bot_stats.evaluation_to_fill', { count: evaluations }),
    ),
  ];
};

/** The indexes of the two headings in the card's elements. */
const LAST_WEEK_HEADING = 0;
const UPCOMING_HEADING = 5;

const formatStatistics = (data: BackendData, icons: Icons, body: CardContent['body']): BotAttachment => {
  const figures = data.userStatistics ?? data;
  return {
    attachmentType: attachmentTypes.USER_STATISTICS,
    anyLastWeekStatistics: data.anyLastWeekStatistics
      ? { text: body?.[LAST_WEEK_HEADING]?.text, data: formatLastWeekRows(figures, icons) }
      : undefined,
    anyUpcomingStatistics: data.anyUpcomingStatistics
      ? { text: body?.[UPCOMING_HEADING]?.text, data: formatUpcomingRows(figures, icons) }
      : undefined,
  };
};

const formatAttachment = ({ customData, body }: CardContent): BotAttachment | undefined => {
  const { type, backendData: data, extraData } = customData ?? {};
  if (!data) return undefined;
  const training = { attachmentType: attachmentTypes.TRAINING, id: data.trainingId };
  switch (type || data.action) {
    case 'get_trainings': {
      const { trainingTitle: title, trainingsubscriptionProgress: progress, trainingImgUrl: imageUrl } = data;
      return { ...training, title, progress, imageUrl };
    }
    case 'training_registration_notification':
      return { ...training, title: data.itemTitle, imageUrl: data.itemImgUrl };
    case 'remind_training_user_progress':
      return {
        ...training,
        title: data.itemTitle,
        progress: data.trainingProgress,
        imageUrl: data.itemImgUrl,
      };
    case 'get_documents': {
      if (!extraData) return undefined;
      const { id, text: title, createddate: createdDate, url: downloadUrl } = data;
      return { attachmentType: attachmentTypes.LEGAL_DOCUMENT, id, title, createdDate, downloadUrl };
    }
    case 'user_statistics_notification':
      return formatStatistics(data, extraData ?? {}, body);
    default:
      return undefined;
  }
};

export const normalizeBotToChatMessage = (activity: Activity): BotMessage => {
  const { id = '', text, timestamp, from, suggestedActions, attachments } = activity;
  const values = suggestedActions?.actions?.map(({ title = '', value = title }) => ({
    title: title.toUpperCase(),
    value,
  }));
  return {
    _id: id,
    text,
    createdAt: timestamp,
    userId: from?.id ?? '',
    quickReplies: values && { type: 'radio', keepIt: false, values },
    attachment: formatAttachment(attachments?.[0]?.content ?? {}),
  };
};
