import { waitFor } from '@testing-library/react-native';

import { redirectUserToDM } from '#/core/navigation/communityRedirect';
import { NavigationService } from '#/core/navigation/NavigationService';
import { NotificationService, type PushNotificationData } from '#/core/services/NotificationService';

import { renderNavigator } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import { handleNotification } from './actions';
import { pushSaga } from './sagas';

startTestSandbox();

const title = 'Tents';
const step = { title, trainingId: '104', stepId: '10404' };
const session = { itemTitle: title, trainingId: '101', sessionId: '10131' };
const modules = [
  { trainingId: 101, trainingTitle: 'Boots', moduleId: 1011, moduleTitle: 'Feet' },
  { trainingId: 102, trainingTitle: 'Listening', moduleId: 1021, moduleTitle: '' },
];

type Case = [type: string, data: PushNotificationData, route: string, params?: object];

const cases: Case[] = [
  ['training_subscription', { title, trainingId: '104' }, 'Training', { title, trainingId: 104 }],
  ['scorm_sync', { title, trainingId: '110' }, 'Training', { title, trainingId: 110 }],
  ...['randomquiz', 'quiz', 'exam', 'survey'].map((type): Case => [
    type,
    step,
    'Step',
    { ...step, stepType: type },
  ]),
  [
    'corrected_exam',
    { trainingId: '107', stepId: '10704', stepTitle: title },
    'Step',
    { title, trainingId: 107, stepId: 10704, stepType: 'exam' },
  ],
  ['upcoming_classroom_sessions', {}, 'UpcomingSessions'],
  ['hot_evaluation', { evaluationId: '401' }, 'EvaluationSummary', { evaluationId: 401 }],
  ['cold_evaluation', { evaluationId: '402' }, 'EvaluationSummary', { evaluationId: 402 }],
  [
    'pinned_message_board',
    { title, messageId: '2001' },
    'Message',
    { title, messageId: 2001, isBoard: true },
  ],
  [
    'pinned_message_talk',
    { title, messageId: '2011' },
    'Message',
    { title, messageId: 2011, isBoard: false },
  ],
  ['module_open', { modules: JSON.stringify(modules) }, 'Modules', { modules }],
  ['module_open', { modules: JSON.stringify([modules[0]]) }, 'Training', { title: 'Boots', trainingId: 101 }],
  ['community_daily', {}, 'Forum'],
  ['communityDirectMessage', { talkId: '241' }, 'Forum'],
  ['communityDirectMessage', {}, 'Forum'],
  ['userInvitedToSession', session, 'SessionDetail', { title, sessionId: 10131 }],
  ['userInvitedToSessionGroup', session, 'SessionDetail', { title, sessionId: 10131 }],
  [
    'notifyUsersSubscribedToPath',
    { itemTitle: title, pathId: '61' },
    'TrainingPathDetail',
    { title, id: 61 },
  ],
];

/** The top screen of the root stack, or the selected tab. */
const shownRoute = () => {
  const top = NavigationService.navigationRef.getRootState()?.routes.at(-1);
  return top?.name === 'Main' ? top.state?.routes[top.state.index ?? 0] : top;
};

it('has a case for every type', () =>
  expect(new Set(cases.map(([type]) => type))).toEqual(
    new Set(NotificationService.getValidNotificationsTypes()),
  ));

it.each(cases)('opens %s %j for this learner, and not for another', async (...testCase) => {
  const [type, data, name, params] = testCase;
  const { store, open, sent } = renderNavigator(await startSignedIn({ watchers: pushSaga }));
  await open('Main');
  NavigationService.resetToMainAndNavigate('Notifications');
  await waitFor(() => expect(shownRoute()?.name).toBe('Notifications'));

  store.dispatch(handleNotification({ ...data, type, userId: '43' }));
  expect(shownRoute()?.name).toBe('Notifications');

  store.dispatch(handleNotification({ ...data, type, userId: '42' }));
  await waitFor(() => expect(shownRoute()?.name).toBe(name));
  if (params) expect(shownRoute()?.params).toEqual(params);
  expect(sent(redirectUserToDM)).toEqual(data.talkId ? [redirectUserToDM(data.talkId)] : []);
});
