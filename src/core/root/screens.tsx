import type { StackNavigationOptions } from '@react-navigation/stack';
import type { ComponentType } from 'react';

import type { RootParams } from '#/core/navigation/routes';
import { MainTabs } from '#/core/root/MainTabs';
import { PlaceholderScreen } from '#/core/root/PlaceholderScreen';

type Screen = {
  name: keyof RootParams;
  component: ComponentType;
  options?: StackNavigationOptions;
};

const hidden: StackNavigationOptions = { headerShown: false };
const still: StackNavigationOptions = { animation: 'none' };

export const startUpScreens: readonly Screen[] = [
  { name: 'Reconnection', component: PlaceholderScreen, options: { ...hidden, ...still } },
];

export const signedInScreens: readonly Screen[] = [
  { name: 'Redirection', component: PlaceholderScreen, options: { ...hidden, ...still } },
  { name: 'Main', component: MainTabs, options: { ...hidden, ...still } },
  { name: 'PasswordChange', component: PlaceholderScreen, options: hidden },
  { name: 'TermsOfUse', component: PlaceholderScreen, options: hidden },
  { name: 'Training', component: PlaceholderScreen, options: hidden },
  { name: 'TrainingEnd', component: PlaceholderScreen },
  { name: 'Modules', component: PlaceholderScreen },
  { name: 'Step', component: PlaceholderScreen, options: still },
  { name: 'StepSprint', component: PlaceholderScreen, options: still },
  { name: 'Sprint', component: PlaceholderScreen, options: hidden },
  { name: 'SprintResult', component: PlaceholderScreen, options: hidden },
  { name: 'News', component: PlaceholderScreen },
  { name: 'Settings', component: PlaceholderScreen, options: hidden },
  { name: 'Questions', component: PlaceholderScreen, options: { ...hidden, ...still } },
  { name: 'Sessions', component: PlaceholderScreen, options: hidden },
  { name: 'Terms', component: PlaceholderScreen },
  { name: 'Policy', component: PlaceholderScreen },
  { name: 'FullScreenVideo', component: PlaceholderScreen, options: hidden },
  { name: 'VideoAttachment', component: PlaceholderScreen },
  { name: 'AudioAttachment', component: PlaceholderScreen },
  { name: 'DocumentAttachment', component: PlaceholderScreen },
  { name: 'ExamCamera', component: PlaceholderScreen },
  { name: 'ExamCameraPreview', component: PlaceholderScreen },
  { name: 'SessionDetail', component: PlaceholderScreen, options: hidden },
  { name: 'UpcomingSessions', component: PlaceholderScreen },
  { name: 'EvaluationSummary', component: PlaceholderScreen },
  { name: 'EvaluationQuestions', component: PlaceholderScreen },
  { name: 'PendingEvaluations', component: PlaceholderScreen },
  { name: 'CommunitySearch', component: PlaceholderScreen },
  { name: 'EditMessage', component: PlaceholderScreen, options: hidden },
  { name: 'MembersList', component: PlaceholderScreen },
  { name: 'Message', component: PlaceholderScreen },
  { name: 'Notifications', component: PlaceholderScreen },
  { name: 'CatalogTraining', component: PlaceholderScreen },
  { name: 'CatalogDescription', component: PlaceholderScreen },
  { name: 'CatalogShareTrainingByEmail', component: PlaceholderScreen },
  { name: 'CatalogShareTrainingOnCommunity', component: PlaceholderScreen },
  { name: 'CatalogShareTrainingOnCommunitySelectBoard', component: PlaceholderScreen },
  { name: 'Objectives', component: PlaceholderScreen, options: hidden },
  { name: 'Reviews', component: PlaceholderScreen },
  { name: 'AddReview', component: PlaceholderScreen },
  {
    name: 'SignAttendanceSheet',
    component: PlaceholderScreen,
    options: { ...hidden, gestureEnabled: false },
  },
  { name: 'LegalDocuments', component: PlaceholderScreen, options: hidden },
  { name: 'Assessments', component: PlaceholderScreen },
  { name: 'Skills', component: PlaceholderScreen },
  { name: 'AnsweredMessage', component: PlaceholderScreen },
  { name: 'MyTrainings', component: PlaceholderScreen, options: hidden },
  { name: 'MyTrainingPaths', component: PlaceholderScreen, options: hidden },
  { name: 'TrainingPathDetail', component: PlaceholderScreen, options: hidden },
  {
    name: 'FullScreenImage',
    component: PlaceholderScreen,
    options: { ...hidden, presentation: 'modal', gestureEnabled: true },
  },
  { name: 'Bot', component: PlaceholderScreen },
  { name: 'Certificate', component: PlaceholderScreen },
  { name: 'WebView', component: PlaceholderScreen },
];

export const signedOutScreens: readonly Screen[] = [
  { name: 'Login', component: PlaceholderScreen, options: hidden },
  { name: 'Registration', component: PlaceholderScreen },
  { name: 'ForgottenCompany', component: PlaceholderScreen },
  { name: 'ForgottenPassword', component: PlaceholderScreen },
  { name: 'SSOScreen', component: PlaceholderScreen },
];
