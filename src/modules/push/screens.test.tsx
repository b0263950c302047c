import { screen, waitFor } from '@testing-library/react-native';

import { redirectUserToDM } from '#/core/navigation/communityRedirect';
import { NavigationService } from '#/core/navigation/NavigationService';
import { NotificationService, type PushNotificationData } from '#/core/services/NotificationService';
import { appState } from '#/platform/appState';
import { notifications } from '#/platform/notifications';

import { renderNavigator } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import { filterNotification, handleNotification } from './actions';
import { filterNotificationSaga, pushSaga } from './sagas';

const platform = startTestSandbox();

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

it('fetches a direct message without showing a banner while its talk is being read', async () => {
  const { store, open, run } = renderNavigator(await startSignedIn());
  const display = jest.spyOn(notifications, 'display').mockResolvedValue();
  const fetchedTalks = () =>
    platform.control.requests('/communities/getTalkMessages').map(({ query }) => query.talkId);
  const showsBanner = async (data: PushNotificationData) => {
    display.mockClear();
    const message = { userId: '42', type: 'communityDirectMessage', ...data };
    await run(() => filterNotificationSaga(filterNotification('Jonas', 'Hello', message, '1'))).result;
    return display.mock.calls.length > 0;
  };
  await open('Forum');
  store.dispatch(redirectUserToDM('241'));
  await screen.findByText('Climbing on Tuesday?');
  await waitFor(() => expect(store.getState().flags.COMMUNITY_REDIRECT_LOADING).toBe(false));

  expect(await showsBanner({ talkId: 241 })).toBe(false);
  await waitFor(() => expect(fetchedTalks()).toEqual(['241', '241']));
  expect(await showsBanner({ talkId: '241' })).toBe(false);
  expect(await showsBanner({ talkId: '242' })).toBe(true);
  expect(await showsBanner({})).toBe(true);
  expect(await showsBanner({ talkId: '241', type: 'community_daily' })).toBe(true);

  NavigationService.toggleDrawer();
  expect(await showsBanner({ talkId: '241' })).toBe(true);
  NavigationService.closeDrawer();
  const state = jest.spyOn(appState, 'current').mockReturnValue('inactive');
  expect(await showsBanner({ talkId: '241' })).toBe(true);
  state.mockRestore();
  await open('Settings');
  expect(await showsBanner({ talkId: '241' })).toBe(true);
  expect(fetchedTalks()).not.toContain('242');
});
