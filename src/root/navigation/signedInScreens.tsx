// Evaluated as soon as this module arrives, which is usually during start-up, rather than when Home renders.
import 'react-native-gesture-handler';

import type { Routes } from '#/core/navigation/routeConfig';
import type { RootParams } from '#/core/navigation/routes';
import { WITHOUT_ANIMATION } from '#/kit/headers/screenOptions';
import { FullScreenVideo } from '#/kit/web/FullScreenVideo';
import { catalogRoutes } from '#/modules/catalog/routes';
import { coachRoutes } from '#/modules/coach/routes';
import { communityRoutes } from '#/modules/community/routes';
import { dashboardRoutes } from '#/modules/dashboard/routes';
import { evaluationsRoutes } from '#/modules/evaluations/routes';
import { legalDocumentsRoutes } from '#/modules/legalDocuments/routes';
import { newsRoutes } from '#/modules/news/routes';
import { notificationsRoutes } from '#/modules/notifications/routes';
import { objectivesRoutes } from '#/modules/objectives/routes';
import { pathsRoutes } from '#/modules/paths/routes';
import { profileRoutes } from '#/modules/profile/routes';
import { quizRoutes } from '#/modules/quiz/routes';
import { sessionsRoutes } from '#/modules/sessions/routes';
import { checkRoutes } from '#/modules/signin/checkRoutes';
import type { startUpRoutes } from '#/modules/signin/routes';
import { skillsRoutes } from '#/modules/skills/routes';
import { sprintRoutes } from '#/modules/sprint/routes';
import { stepsRoutes } from '#/modules/steps/routes';
import { trainingBoardsRoutes } from '#/modules/trainingBoards/routes';
import { trainingsRoutes } from '#/modules/trainings/routes';
import { MainTabs } from '#/root/navigation/MainTabs';
import { type signedOutRoutes, Stack, toScreens } from '#/root/navigation/screens';

type SignedInRouteName = Exclude<keyof RootParams, keyof typeof startUpRoutes | keyof typeof signedOutRoutes>;

// The type makes sure that no route is forgotten. The first one, "Redirection", opens after a sign-in.
export const signedInRoutes: Required<Pick<Routes, SignedInRouteName>> = {
  ...checkRoutes,
  Main: { getComponent: () => MainTabs, options: { headerShown: false, ...WITHOUT_ANIMATION } },
  FullScreenVideo: { getComponent: () => FullScreenVideo, options: { headerShown: false } },
  ...catalogRoutes,
  ...coachRoutes,
  ...communityRoutes,
  ...dashboardRoutes,
  ...evaluationsRoutes,
  ...legalDocumentsRoutes,
  ...newsRoutes,
  ...notificationsRoutes,
  ...objectivesRoutes,
  ...pathsRoutes,
  ...profileRoutes,
  ...quizRoutes,
  ...sessionsRoutes,
  ...skillsRoutes,
  ...sprintRoutes,
  ...stepsRoutes,
  ...trainingBoardsRoutes,
  ...trainingsRoutes,
};

export const signedInScreens = <Stack.Group>{toScreens(signedInRoutes)}</Stack.Group>;
