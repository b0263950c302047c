import type { UnknownAction } from '@reduxjs/toolkit';
import { waitFor } from '@testing-library/react-native';

import { fetchCustomUserInfo } from '#/core/profile/profileActions';
import * as catalog from '#/modules/catalog/actions';
import { fetchReviews, storeReviews } from '#/modules/catalog/reviews/actions';
import * as community from '#/modules/community/actions';
import { refreshSections, storeTrainingPaths } from '#/modules/dashboard/actions';
import * as evaluations from '#/modules/evaluations/actions';
import * as learning from '#/modules/learning';
import { fetchLegalDocuments, storeLegalDocuments } from '#/modules/legalDocuments/actions';
import { fetchNews, storeNews } from '#/modules/news/actions';
import { fetchNotifications, storeNotifications } from '#/modules/notifications/actions';
import * as objectives from '#/modules/objectives/actions';
import * as paths from '#/modules/paths/actions';
import * as sessions from '#/modules/sessions/actions';
import * as signup from '#/modules/signup/actions';
import * as skills from '#/modules/skills/actions';
import * as sprint from '#/modules/sprint/actions';
import * as comments from '#/modules/steps/comments/actions';
import * as trainingBoards from '#/modules/trainingBoards/actions';

import { OFFER } from '../../../sandbox/features/catalog/featuredOffers';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';

const sandbox = startTestSandbox();

const sessionsRoute = {
  routeName: 'Sessions' as const,
  routeParams: { trainingId: 103, moduleId: 1032, title: 'Sessions' },
};

/** Each request, with the action that stores its response. */
const REQUESTS: [UnknownAction, { type: string }][] = [
  [fetchNews(), storeNews],
  [fetchNotifications(), storeNotifications],
  [refreshSections(), storeTrainingPaths],
  [sessions.fetchUpcomingSessions(), sessions.storeUpcomingSessions],
  [sessions.fetchSessions(1032, sessionsRoute), learning.storeSessionsList],
  [evaluations.fetchPendingEvaluations(), evaluations.storePendingEvaluations],
  [evaluations.fetchEvaluation(401), evaluations.storeEvaluation],
  [learning.fetchTrainingsByProgress('in_progress'), learning.storeTrainings],
  [learning.fetchTrainingsFilters(), learning.storeTrainingFilters],
  [learning.fetchTraining(101), learning.storeTraining],
  [learning.fetchResults(106), learning.storeNbSkills],
  [learning.trainingEnd(106), learning.storeFinishedTraining],
  [learning.fetchStep(104, 10404), learning.storeStep],
  [learning.fetchStep(106, 10603), learning.storeStep],
  [comments.fetchStepComments(10801), comments.storeStepComments],
  [comments.fetchSubComments(10801, 8001), comments.storeStepCommentsItems],
  [sprint.generateSprint(300), sprint.storeSprint],
  [paths.fetchPaths('ongoing'), paths.storePaths],
  [paths.fetchPath(61), paths.storeSelectedPath],
  [catalog.fetchCatalog(), catalog.storeFavoritesTrainingIDs],
  [catalog.fetchTraining(OFFER.sessionGroups), catalog.storeTraining],
  [
    catalog.registerToTraining(
      OFFER.periodsAndSessions,
      () => {},
      () => {},
    ),
    catalog.storeTraining,
  ],
  [catalog.searchUsersAvailableToShareTraining(101, 'a'), catalog.storeUsersAvailableToShareTraining],
  [fetchReviews(OFFER.direct), storeReviews],
  [trainingBoards.fetchBoardsToShare(103), trainingBoards.storeTrainingBoards],
  [objectives.fetchMyLevelsAction(), objectives.storeLevelsData],
  [objectives.tabActions.ongoing.fetch(), objectives.storeObjectives],
  [skills.fetchSkills(101), skills.storeSkills],
  [skills.fetchAssessments(101, 10101), skills.storeAssessments],
  [fetchLegalDocuments(), storeLegalDocuments],
  [fetchCustomUserInfo(), signup.storeLanguages],
  [signup.fetchCustomFieldsAuth(), signup.storeCustomFieldsAuth],
  [community.refreshMenu(), community.incrementUnreadMessagesCountsCount],
  [community.fetchTalk(203), community.storeMessages],
  [community.fetchMembersList(205), community.storeMembersList],
  [community.fetchUsersList(), community.storeUsersList],
];

/** These differ from one response to the next. */
const CHANGING = /FetchDate$|^notificationCreated$|^questionImage$/i;

/** What the store holds once all requests have been answered. */
const fetchAll = async () => {
  const { store, sent } = await startSignedIn();
  for (const [request, storage] of REQUESTS) {
    const earlier = sent(storage).length;
    store.dispatch(request);
    const outcome = () => (sent(storage).length > earlier ? 'stored' : request);
    await waitFor(() => expect(outcome()).toBe('stored'));
  }
  const { authentication, flags, ...slices } = store.getState();
  return JSON.parse(JSON.stringify(slices, (key, value) => (CHANGING.test(key) ? undefined : value)));
};

it('stores the same whether lists arrive as arrays or as objects', async () => {
  const expected = await fetchAll();
  sandbox.control.sendListsAsObjects();
  expect(await fetchAll()).toEqual(expected);
});
