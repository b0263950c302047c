import { catalogEndpoints } from './catalog/endpoints';
import { coachEndpoints } from './coach/endpoints';
import { communityEndpoints } from './community/endpoints';
import { dashboardEndpoints } from './dashboard/endpoints';
import { evaluationsEndpoints } from './evaluations/endpoints';
import { learningEndpoints } from './learning/endpoints';
import { legalDocumentsEndpoints } from './legalDocuments/endpoints';
import { newsEndpoints } from './news/endpoints';
import { notificationsEndpoints } from './notifications/endpoints';
import { objectivesEndpoints } from './objectives/endpoints';
import { pathsEndpoints } from './paths/endpoints';
import { quizEndpoints } from './quiz/endpoints';
import { scormEndpoints } from './scorm/endpoints';
import { sessionsEndpoints } from './sessions/endpoints';
import { skillsEndpoints } from './skills/endpoints';
import { sprintEndpoints } from './sprint/endpoints';
import { stepsEndpoints } from './steps/endpoints';

export const featureEndpoints = [
  ...catalogEndpoints,
  ...coachEndpoints,
  ...communityEndpoints,
  ...dashboardEndpoints,
  ...evaluationsEndpoints,
  ...learningEndpoints,
  ...legalDocumentsEndpoints,
  ...newsEndpoints,
  ...notificationsEndpoints,
  ...objectivesEndpoints,
  ...pathsEndpoints,
  ...quizEndpoints,
  ...scormEndpoints,
  ...sessionsEndpoints,
  ...skillsEndpoints,
  ...sprintEndpoints,
  ...stepsEndpoints,
];
