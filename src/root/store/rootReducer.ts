import { combineReducers, type UnknownAction } from '@reduxjs/toolkit';

import { companyInfosReducer, storeCompanyInfos } from '#/core/company/companyInfos';
import { documentsReducer } from '#/core/documents/documentsReducer';
import { localeReducer } from '#/core/i18n/localeStore';
import { mediaReducer } from '#/core/media/mediaReducer';
import { storeProfile } from '#/core/profile/profileActions';
import { profileReducer } from '#/core/profile/profileReducer';
import { clearStore } from '#/core/session/authActions';
import { authenticationReducer, INITIAL_STATE } from '#/core/session/authenticationReducer';
import { companyAddressSelector } from '#/core/session/authenticationSelectors';
import { connectionReducer } from '#/core/store/connection';
import { flagsReducer } from '#/core/store/flags';
import { offlineQueueReducer, withUpgradedEntries } from '#/core/store/offlineQueue';
import { storeRestored } from '#/core/store/persistence';
import { customizationReducer } from '#/kit/theme/customization';
import { catalogReducer, reviewsReducer } from '#/modules/catalog';
import { botReducer } from '#/modules/coach';
import { communityNavigationReducer, communityReducer } from '#/modules/community';
import { dashboardReducer } from '#/modules/dashboard';
import { evaluationsReducer } from '#/modules/evaluations';
import {
  modulesReducer,
  quizAnswersReducer,
  rankingsReducer,
  stepsReducer,
  trainingsReducer,
} from '#/modules/learning';
import { legalDocumentsReducer } from '#/modules/legalDocuments';
import { newsReducer } from '#/modules/news';
import { notificationsReducer } from '#/modules/notifications';
import { objectivesReducer } from '#/modules/objectives';
import { pathsReducer } from '#/modules/paths';
import { pushReducer } from '#/modules/push';
import { scormReducer } from '#/modules/scorm';
import { sessionsReducer, upcomingSessionsReducer } from '#/modules/sessions';
import { settingsReducer } from '#/modules/signup';
import { skillsReducer } from '#/modules/skills';
import { sprintReducer } from '#/modules/sprint';
import { stepCommentsReducer, trackingReducer } from '#/modules/steps';
import { trainingBoardsReducer } from '#/modules/trainingBoards';
import { migrationsReducer } from '#/root/store/migrations';
import { collectUnsentWork, withUnsentWork } from '#/root/store/unsentWork';

const slicesReducer = combineReducers({
  authentication: authenticationReducer,
  bot: botReducer,
  catalog: catalogReducer,
  community: communityReducer,
  communitynav: communityNavigationReducer,
  companyinfos: companyInfosReducer,
  connection: connectionReducer,
  customization: customizationReducer,
  dashboard: dashboardReducer,
  documents: documentsReducer,
  evaluations: evaluationsReducer,
  flags: flagsReducer,
  legal_documents: legalDocumentsReducer,
  locale: localeReducer,
  media: mediaReducer,
  migrations: migrationsReducer,
  modules: modulesReducer,
  news: newsReducer,
  notifications: notificationsReducer,
  objectives: objectivesReducer,
  offlineQueue: offlineQueueReducer,
  paths: pathsReducer,
  profile: profileReducer,
  push: pushReducer,
  quizz_answers: quizAnswersReducer,
  rankings: rankingsReducer,
  reviews: reviewsReducer,
  scorm: scormReducer,
  sessions: sessionsReducer,
  settings: settingsReducer,
  skills: skillsReducer,
  sprint: sprintReducer,
  stepcomments: stepCommentsReducer,
  steps: stepsReducer,
  tracking: trackingReducer,
  training_boards: trainingBoardsReducer,
  trainings: trainingsReducer,
  upcomingsessions: upcomingSessionsReducer,
});

export type RootState = ReturnType<typeof slicesReducer>;

/** The state that survives sign-out: device and sign-in page data, and work that learners have yet to send. */
const withoutUser = (state: RootState): Partial<RootState> => ({
  connection: state.connection,
  offlineQueue: {
    isOnline: state.offlineQueue.isOnline,
    queue: [],
    unsentWork: collectUnsentWork(state),
  },
  authentication: {
    ...INITIAL_STATE,
    currentScreen: state.authentication.currentScreen,
    lastCompany: state.offlineQueue.isWorkKept ? companyAddressSelector(state) : null,
  },
  migrations: state.migrations,
  flags: { APP_DISPATCH_LOADING: false },
});

export const rootReducer = (state: RootState | undefined, action: UnknownAction): RootState => {
  if (state && clearStore.match(action)) return slicesReducer(withoutUser(state), action);
  if (state && storeRestored.match(action))
    return slicesReducer(withUpgradedEntries({ ...state, ...action.payload.slices }), action);
  const next = slicesReducer(state, action);
  return storeProfile.match(action) || storeCompanyInfos.match(action) ? withUnsentWork(next) : next;
};
