import { openAfterChecks } from '#/core/navigation/afterChecks';
import { redirectUserToDM } from '#/core/navigation/communityRedirect';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ModuleReference } from '#/core/navigation/routes';
import { CrashReporter } from '#/core/services/CrashReporter';
import { getStore } from '#/core/store/store';

type Value = string | number;

/** A notification's data payload. Numbers may arrive as strings. */
export type PushNotificationData = {
  type?: Value;
  userId?: Value;
  title?: Value;
  trainingId?: Value;
  stepId?: Value;
  stepTitle?: Value;
  evaluationId?: Value;
  messageId?: Value;
  /** A JSON-encoded list of modules. */
  modules?: Value;
  talkId?: Value;
  itemTitle?: Value;
  sessionId?: Value;
  pathId?: Value;
};

/** Opens a notification's screen. The key pushes a new instance even if that route is already open. */
type Opener = (data: PushNotificationData, key: string) => void;

const toInteger = (value: Value) => parseInt(String(value), 10);

const warn = (message: string) => console.warn(message);
const warnAndReport = (message: string) => {
  console.warn(message);
  CrashReporter.captureMessage(message);
};

const openTraining: Opener = ({ title, trainingId }, key) => {
  if (!title || !trainingId) return warn('Invalid notification data for training');
  const params = { title: String(title), trainingId: toInteger(trainingId) };
  NavigationService.resetToMainAndNavigate('Training', params, key);
};

const openStep: Opener = ({ type, title = '', trainingId = '', stepId = '' }, key) => {
  const params = { title: String(title), trainingId, stepId, stepType: String(type) };
  NavigationService.resetToMainAndNavigate('Step', params, key);
};

const openCorrectedExam: Opener = ({ trainingId, stepId, stepTitle }, key) => {
  if (!trainingId || !stepId || !stepTitle) return warn('Invalid notification data for corrected exam');
  const ids = { trainingId: toInteger(trainingId), stepId: toInteger(stepId) };
  const params = { ...ids, title: String(stepTitle), stepType: 'exam' };
  NavigationService.resetToMainAndNavigate('Step', params, key);
};

const openUpcomingSessions: Opener = (_data, key) =>
  NavigationService.resetToMainAndNavigate('UpcomingSessions', undefined, key);

const openEvaluation: Opener = ({ evaluationId }, key) => {
  if (!evaluationId) return warn('Invalid notification data for evaluation');
  const params = { evaluationId: toInteger(evaluationId) };
  NavigationService.resetToMainAndNavigate('EvaluationSummary', params, key);
};

const openPinnedMessage: Opener = ({ type, title, messageId }, key) => {
  if (!title || !messageId) return warn('Invalid notification data for pinned message');
  const isBoard = type === 'pinned_message_board';
  const params = { title: String(title), messageId: toInteger(messageId), isBoard };
  NavigationService.resetToMainAndNavigate('Message', params, key);
};

type ModuleEntry = { [Field in keyof ModuleReference]?: Value | null } | null;

const readModule = (entry: ModuleEntry): ModuleReference[] => {
  const { trainingId, trainingTitle, moduleId, moduleTitle } = entry ?? {};
  if (!trainingId || !moduleId || trainingTitle == null || moduleTitle == null) return [];
  const ids = { trainingId: toInteger(trainingId), moduleId: toInteger(moduleId) };
  return [{ ...ids, trainingTitle: String(trainingTitle), moduleTitle: String(moduleTitle) }];
};

const openModules: Opener = ({ modules: text }, key) => {
  if (!text) return warn('Invalid notification data for module open');
  const entries: ModuleEntry[] = JSON.parse(String(text));
  const modules = Array.isArray(entries) ? entries.flatMap(readModule) : [];
  const [first, second] = modules;
  if (!first) return warn('No module for notification module open');
  if (second) return NavigationService.resetToMainAndNavigate('Modules', { modules }, key);
  const params = { title: first.trainingTitle, trainingId: first.trainingId };
  NavigationService.resetToMainAndNavigate('Training', params, key);
};

const openCommunity: Opener = (_data, key) => NavigationService.navigate('Forum', undefined, false, key);

const openDirectMessage: Opener = (data, key) => {
  openCommunity(data, key);
  if (data.talkId) getStore()?.dispatch(redirectUserToDM(data.talkId));
};

const openSession =
  (invalid: string): Opener =>
  ({ itemTitle, trainingId, sessionId }, key) => {
    if (!itemTitle || !trainingId || !sessionId) return warnAndReport(invalid);
    const params = { title: String(itemTitle), sessionId: Number(sessionId) };
    NavigationService.resetToMainAndNavigate('SessionDetail', params, key);
  };

const openPath: Opener = ({ itemTitle, pathId }, key) => {
  if (!itemTitle || !pathId) {
    return warnAndReport('Invalid notification data for notifyUsersSubscribedToPath');
  }
  const params = { title: String(itemTitle), id: Number(pathId) };
  NavigationService.resetToMainAndNavigate('TrainingPathDetail', params, key);
};

/** One handler per supported notification type. */
const openers = new Map<string, Opener>([
  ['training_subscription', openTraining],
  ['randomquiz', openStep],
  ['quiz', openStep],
  ['exam', openStep],
  ['survey', openStep],
  ['corrected_exam', openCorrectedExam],
  ['scorm_sync', openTraining],
  ['upcoming_classroom_sessions', openUpcomingSessions],
  ['hot_evaluation', openEvaluation],
  ['cold_evaluation', openEvaluation],
  ['pinned_message_board', openPinnedMessage],
  ['pinned_message_talk', openPinnedMessage],
  ['module_open', openModules],
  ['community_daily', openCommunity],
  ['communityDirectMessage', openDirectMessage],
  ['notifyUsersSubscribedToPath', openPath],
  ['userInvitedToSession', openSession('Invalid notification data for userInvitedToSession')],
  ['userInvitedToSessionGroup', openSession('Invalid notification data userInvitedToSessionGroup')],
]);

export const getValidNotificationsTypes = () => [...openers.keys()];

const openNotification = (data: PushNotificationData) => {
  try {
    openers.get(String(data.type))?.(data, `screen-${Date.now()}`);
  } catch (error) {
    console.warn('The notification could not be opened', error);
  }
};

export const handleSelectedNotification = (data: PushNotificationData) =>
  openAfterChecks(() => openNotification(data));
