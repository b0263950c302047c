/*
 * Writes the coach's side of the conversation from the learner's actual data. answersTo picks a
 * topic by the words in a message, and the topic returns a list of activities built with say and
 * card. Topics read the state without changing it and store nothing; the caller adds the
 * activities to the conversation in the order given. Cards carry their figures in customData for
 * the app to draw.
 */
import type { Learner } from '../../data/learners';
import { DAY, serverDate } from '../../dates';
import { sum } from '../../numbers';
import type { State } from '../../state';
import { enrolmentsOf } from '../learning/enrolments';
import { averageOf, progressOf, scoreOf, statusOf } from '../learning/progress';
import { documentsOf } from '../legalDocuments/data';
import { sessionsOf, timeOf } from '../sessions/schedule';
import type { Activity } from './conversations';
import { iconUrls } from './icons';

type Topic = (state: State, learner: Learner) => Activity[];

/**
 * Each value is sent back as the learner's message, so its wording must keep matching a pattern in
 * TOPICS.
 */
const MENU = {
  actions: [
    { type: 'imBack', title: 'My trainings', value: 'Show me my trainings' },
    { type: 'imBack', title: 'My week', value: 'How was my week?' },
    { type: 'imBack', title: 'My documents', value: 'Show me my documents' },
    { type: 'imBack', title: 'What next?', value: 'What should I do next?' },
  ],
};

/**
 * The details are spread last, so they can add fields or override the defaults.
 */
export const say = (text?: string, details: Partial<Activity> = {}): Activity => ({
  type: 'message',
  from: { id: 'bexa', name: 'Bexa', role: 'bot' },
  text,
  ...details,
});

const card = (customData: object, body: object[] = []) =>
  say(undefined, {
    attachments: [
      {
        contentType: 'application/vnd.microsoft.card.adaptive',
        content: { type: 'AdaptiveCard', body, customData },
      },
    ],
  });

/**
 * Blocked trainings are left out whatever their status, so the coach does not suggest or count
 * them.
 */
const withStatus = (state: State, learner: Learner, status: ReturnType<typeof statusOf>) =>
  enrolmentsOf(state, learner).filter(
    enrolment => statusOf(enrolment) === status && !enrolment.training.isBlocked,
  );

/**
 * One object serves all conversations. That works because addActivity copies it before adding the
 * id and the timestamp.
 */
const NO_TRAINING = say('I found no training for you just now. The catalog is a good place to look for one.');

const trainings: Topic = (state, learner) => {
  // Shows at most two cards, in the order of the enrolments.
  const cards = withStatus(state, learner, 'in_progress')
    .slice(0, 2)
    .map(enrolment => {
      const { id: trainingId, title: trainingTitle, imageUrl: trainingImgUrl } = enrolment.training;
      const trainingsubscriptionProgress = progressOf(enrolment);
      const backendData = { trainingId, trainingTitle, trainingImgUrl, trainingsubscriptionProgress };
      return card({ type: 'get_trainings', backendData });
    });
  return cards.length > 0 ? [say('Here is what you are working on:'), ...cards] : [NO_TRAINING];
};

/**
 * Makes a topic that presents a single training with the given status.
 */
const notice =
  (action: string, status: ReturnType<typeof statusOf>, text: string): Topic =>
  (state, learner) => {
    // Puts the highest progress first, so of 40 and 70 the one with 70 is taken. The filter has
    // already made a new array, so sorting does not reorder the learner's enrolments.
    const [enrolment] = withStatus(state, learner, status).sort((a, b) => progressOf(b) - progressOf(a));
    if (!enrolment) return [NO_TRAINING];
    const { id: trainingId, title: itemTitle, imageUrl: itemImgUrl } = enrolment.training;
    const backendData = {
      action,
      trainingId,
      itemTitle,
      itemImgUrl,
      trainingProgress: progressOf(enrolment),
    };
    // Adds the text after the card's fields, because card itself leaves the text undefined.
    return [{ ...card({ backendData }), text }];
  };

const reminder = notice(
  'remind_training_user_progress',
  'in_progress',
  'You are closest to finishing this one.',
);
const registration = notice('training_registration_notification', 'not_started', 'This one is new for you.');

const documents: Topic = (_state, learner) => {
  // Takes the first entry as the latest, so this relies on documentsOf listing the newest document
  // first.
  const [latest] = documentsOf(learner);
  if (!latest) return [say('You have no documents yet.')];
  const { id, type, sentAt } = latest;
  const url = `{{origin}}/documents/downloadDocument/${id}`;
  const backendData = { id, text: type.title, createddate: serverDate(sentAt), url };
  return [say('This is your latest document:'), card({ type: 'get_documents', backendData, extraData: {} })];
};

/**
 * Collects the numbers for the statistics card. Experience points follow from finished trainings
 * at 50 each, so three of them give 150. Without any score the success rate is 0.
 */
const figuresOf = (state: State, learner: Learner) => {
  const enrolments = enrolmentsOf(state, learner);
  // Rounds the total once and splits it later: 7530 seconds are 125.5 minutes, rounded to 126, and
  // shown as 2 hours and 6 minutes.
  const minutes = Math.round(sum(enrolments.map(({ seconds }) => seconds)) / 60);
  const bookedIds = enrolments.flatMap(({ bookings }) =>
    [...bookings.values()].map(({ sessionId }) => sessionId),
  );
  // Counts booked sessions that have not ended and start within seven days, so one that is running
  // now is included.
  const sessions = sessionsOf(state).filter(
    ({ id, start, end }) =>
      bookedIds.includes(id) && timeOf(end) > Date.now() && timeOf(start) < Date.now() + 7 * DAY,
  );
  const finishedTrainingsCount = withStatus(state, learner, 'completed').length;
  return {
    finishedTrainingsCount,
    quizAndExamsSuccessRate: averageOf(enrolments.map(scoreOf)) ?? 0,
    timeSpentOnTrainings: { spentHours: Math.floor(minutes / 60), spentMinutes: minutes % 60 },
    userExperiencePoints: 50 * finishedTrainingsCount,
    upcomingSessionsCount: sessions.length,
    evaluationsToFillCount: learner.statistics.nbPendingEvaluations,
  };
};

const statistics: Topic = (state, learner) => {
  const userStatistics = figuresOf(state, learner);
  const anyLastWeekStatistics = userStatistics.finishedTrainingsCount > 0;
  const anyUpcomingStatistics =
    userStatistics.upcomingSessionsCount + userStatistics.evaluationsToFillCount > 0;
  // With no finished training, no upcoming session and no pending evaluation, there is nothing to
  // put on a card.
  if (!anyLastWeekStatistics && !anyUpcomingStatistics) return [say('It has been a quiet week.')];
  const action = 'user_statistics_notification';
  const backendData = { action, userStatistics, anyLastWeekStatistics, anyUpcomingStatistics };
  const body = [
    { type: 'TextBlock', text: 'Your results so far' },
    // One element for each of the four figures, which the app draws itself.
    ...Array.from({ length: 4 }, () => ({ type: 'ColumnSet' })),
    { type: 'TextBlock', text: 'Coming up' },
  ];
  return [card({ backendData, extraData: iconUrls }, body)];
};

/**
 * The first match wins, so the order matters. "A new training" reaches the registration notice
 * only because that pattern stands before the one for trainings, and "next week" gives the
 * statistics. The word boundaries keep "renew" from counting as "new".
 */
const TOPICS: [RegExp, Topic][] = [
  [/document/i, documents],
  [/week|statistic/i, statistics],
  [/next/i, (state, learner) => [...reminder(state, learner), ...registration(state, learner)]],
  [/\bnew\b/i, registration],
  [/training/i, trainings],
];

export const answersTo = ({ type, name, text = '' }: Activity, state: State, learner: Learner) => {
  // Recognised by name and checked before the type, as a greeting that arrives as an event would
  // otherwise get no answer.
  if (name === 'webchat/greeting_triggered') {
    return [
      say(`Hello ${learner.firstname}! I am Bexa, your training coach.`),
      say('What can I do for you today?', { suggestedActions: MENU }),
    ];
  }
  if (type !== 'message') return [];
  const topic = TOPICS.find(([words]) => words.test(text))?.[1];
  if (!topic) return [say('I am still learning. Is it about one of these?', { suggestedActions: MENU })];
  // The menu comes as a separate activity without text, after whatever the topic returned.
  return [...topic(state, learner), say(undefined, { suggestedActions: MENU })];
};
