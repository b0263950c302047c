/*
 * Types the params of the app's navigators and holds the tables that are looked up by route name
 * at run time. The drawer and stack params are nested in the tab params, those in `RootParams`,
 * and all are merged into `AppRoutes`, which gives `RouteName`. `NavigationService` checks its
 * calls against the merged type, builds nested paths from `routeParents` and reads titles through
 * `routeTitleKeys`. A new nested route needs both its params and a `routeParents` entry; without
 * the entry it is treated as a root route.
 */
import type { NavigatorScreenParams } from '@react-navigation/native';

import type { Id } from '#/core/api/values';
import type { TextKey } from '#/translations/table';

/**
 * Mixed into routes whose header text depends on what they show. `getScreenTitle` reads it when
 * the route has no entry in `routeTitleKeys`. `linking` keeps it a string, so `title=2024` in an
 * address gives "2024" and not a number.
 */
type Title = { title?: string };

/**
 * The name decides which params are allowed. `Record<string, never>` accepts an empty object but
 * no properties. Both routes can take a further `nextScreens` list in `RootParams`.
 */
export type NextScreen =
  | { name: 'PasswordChange'; params: { passwordExpired: boolean } }
  | { name: 'TermsOfUse'; params: Record<string, never> };

export type ModuleReference = {
  trainingId: number;
  trainingTitle: string;
  moduleId: number;
  moduleTitle: string;
};

/** An unsent attachment has a temporary id. */
export type ImageAttachment = { id?: number; tempId?: string; fullSizeUrl: string };

/** A signature that a classroom session still awaits from the learner. */
export type PendingSignature = {
  salt: string;
  sessionId: Id;
  sessionDate: string;
  sessionPeriod: string;
  sessionSubscriptionId: Id;
  period: Id;
};

/** The screen to return to from the attendance sheet. */
export type SignatureParent =
  | { routeName: 'Sessions'; routeParams: RootParams['Sessions'] }
  | { routeName: 'SessionDetail'; routeParams: RootParams['SessionDetail'] };

export type CommunityDrawerParams = {
  /**
   * `linking` opens this route for addresses of Talk1, Talk2 and Search and hands over their
   * params. The ids are optional because the community can also be opened without a particular
   * talk.
   */
  Loading: { talkId?: number; boardId?: number; entityId?: number } | undefined;
  Talk1: TalkParams;
  Talk2: TalkParams;
  /** With the talk to return to. */
  Search: Title & { talkId: number | null; entityId: number | null; boardId: number | null };
};

type TalkParams = Title & {
  talkId: number;
  isDefaultTalkOfBoard?: boolean;
  entityId: number;
  boardId?: number;
};

/**
 * These strings also appear in browser addresses, as in
 * `/TrainingsList?catalogSection="favorites"`, so renaming one affects addresses already in use.
 */
type CatalogSection = 'recommended' | 'new-trainings' | 'favorites' | 'my-groups-trainings';

export type CatalogStackParams = {
  Catalog: { initialFilter?: object } | undefined;
  TrainingsList: Title & { catalogSection: CatalogSection; initialFilter?: object };
};

/**
 * Settings is also a root route, and `routeParents` has no entry for it. `toRootRoute` therefore
 * leaves the name as it is instead of nesting it below Main.
 */
export type ProfileStackParams = {
  Profile: undefined;
  Settings: undefined;
};

/**
 * `NavigatorScreenParams` is the shape that `toRootRoute` produces. TrainingsList becomes Main
 * with `screen: 'CatalogStack'`, whose own params hold `screen: 'TrainingsList'`. Allowing
 * undefined lets a tab be opened without naming a screen inside it.
 */
export type MainTabParams = {
  Home: undefined;
  Forum: NavigatorScreenParams<CommunityDrawerParams> | undefined;
  SprintLaunch: undefined;
  CatalogStack: NavigatorScreenParams<CatalogStackParams> | { initialFilter: object } | undefined;
  ProfileTabs: NavigatorScreenParams<ProfileStackParams> | undefined;
};

/**
 * `replace`, `resetToMainAndNavigate` and `popToMainAndNavigate` accept these names alone, so a
 * tab such as Home is a compile error there. Where undefined is allowed, the params argument may
 * be omitted: `navigate('Bot')` compiles, `navigate('Training')` does not.
 */
export type RootParams = {
  Reconnection: undefined;
  Redirection: undefined;
  Main: NavigatorScreenParams<MainTabParams> | undefined;
  PasswordChange: { passwordExpired?: boolean; nextScreens?: NextScreen[] };
  TermsOfUse: { nextScreens?: NextScreen[] };
  Training: Title & { trainingId: number; trainingProgress?: number };
  TrainingEnd: Title & { trainingId: number };
  /**
   * `linking` leaves a value out of the address when its JSON is longer than 2000 characters, so a
   * long list is not restored from there on a reload.
   */
  Modules: { modules?: ModuleReference[] } | undefined;
  Step: Title & { trainingId: Id; stepId: Id; stepType: string };
  StepSprint: Title & { trainingId: Id; stepId: Id; stepType: string };
  Sprint: { duration: number };
  SprintResult: undefined;
  News: Title & { url: string };
  Settings: undefined;
  Questions: Title & {
    trainingId: number;
    stepId: number;
    stepType: string;
    state: string;
    duration?: number;
    questionId?: number;
  };
  Sessions: Title & { trainingId: number; moduleId: number };
  Terms: undefined;
  Policy: undefined;
  FullScreenVideo: { url: string };
  VideoAttachment: { url: string };
  AudioAttachment: { url: string };
  DocumentAttachment: { boxId: string };
  ExamCamera: { trainingId: number; stepId: number; answerId: number };
  ExamCameraPreview: { video: string; trainingId: number; stepId: number; answerId: number };
  SessionDetail: Title & { sessionId: number };
  UpcomingSessions: undefined;
  EvaluationSummary: { evaluationId: number };
  EvaluationQuestions: Title & { evaluationId: number; state: string };
  PendingEvaluations: undefined;
  CommunitySearch: undefined;
  EditMessage: { messageId: number; talkId: number };
  MembersList: Title & { talkId: number; entityId: number };
  Message: Title & { messageId: number; isBoard?: boolean };
  Notifications: undefined;
  CatalogTraining: Title & { trainingId: number };
  CatalogDescription: { trainingId: number };
  CatalogShareTrainingByEmail: { trainingId: number };
  CatalogShareTrainingOnCommunity: { trainingId: number };
  CatalogShareTrainingOnCommunitySelectBoard: { trainingId: number; message?: string };
  Objectives: { index?: number } | undefined;
  Reviews: { trainingId: number };
  AddReview: { trainingId: number; rating?: number };
  SignAttendanceSheet: { pendingSignature: PendingSignature; parentScreen: SignatureParent };
  LegalDocuments: undefined;
  Assessments: Title & { trainingId: number; skillId: number };
  Skills: { trainingId: number };
  AnsweredMessage: { messageId: number; talkId: number };
  MyTrainings: { initialTabIndex?: number } | undefined;
  MyTrainingPaths: { initialTabIndex?: number } | undefined;
  TrainingPathDetail: Title & { id: number };
  FullScreenImage: { attachments: ImageAttachment[]; initialIndex?: number };
  Bot: undefined;
  Certificate: { url: string };
  /**
   * The names `url` and `uri` matter: `linking` removes params with these names from a launch
   * address that is not the page's own. A new route that shows a page from its params should use
   * one of them.
   */
  WebView: Title & { uri: string };
  Login: undefined;
  Registration: undefined;
  ForgottenCompany: undefined;
  ForgottenPassword: undefined;
  SSOScreen: undefined;
};

/** Every route by name, including nested ones. */
export type AppRoutes = CommunityDrawerParams &
  CatalogStackParams &
  ProfileStackParams &
  MainTabParams &
  RootParams;
/**
 * Settings occurs in two of the merged types but is a single name here. A name declared twice must
 * have compatible params, since the intersection requires a caller to satisfy both declarations.
 */
export type RouteName = keyof AppRoutes;

/** The screens shown between sign-in and the tabs. */
export const CHECK_ROUTES: readonly string[] = ['Redirection', 'PasswordChange', 'TermsOfUse'];

/** The parents of each nested route, outermost first. */
export const routeParents: Partial<Record<RouteName, readonly RouteName[]>> = {
  Home: ['Main'],
  Forum: ['Main'],
  SprintLaunch: ['Main'],
  CatalogStack: ['Main'],
  ProfileTabs: ['Main'],
  Loading: ['Main', 'Forum'],
  Talk1: ['Main', 'Forum'],
  Talk2: ['Main', 'Forum'],
  Search: ['Main', 'Forum'],
  Catalog: ['Main', 'CatalogStack'],
  TrainingsList: ['Main', 'CatalogStack'],
  Profile: ['Main', 'ProfileTabs'],
};

/**
 * An entry takes precedence over the route's `title` param, as with TrainingPathDetail, which has
 * both. The values are translation keys that `getScreenTitle` resolves on each call, so the text
 * is not fixed when the module loads. Leave a route out if its header should come from its params.
 */
export const routeTitleKeys: Partial<Record<RouteName, TextKey>> = {
  Settings: 'settings',
  Terms: 'terms_of_service',
  Policy: 'privacy_policy',
  SSOScreen: 'sso_crendentials',
  ForgottenCompany: 'forgotten_company',
  ForgottenPassword: 'forgotten_password',
  VideoAttachment: 'video_answer',
  AudioAttachment: 'video_answer',
  DocumentAttachment: 'attached_document',
  ExamCamera: 'exam_camera',
  ExamCameraPreview: 'exam_camera_preview',
  UpcomingSessions: 'upcoming_classroom_sessions',
  EvaluationSummary: 'evaluation',
  PendingEvaluations: 'pending_evaluations',
  Notifications: 'notifications',
  CatalogDescription: 'description',
  Objectives: 'objectives',
  LegalDocuments: 'my_legal_documents',
  Reviews: 'reviews',
  AddReview: 'review_training',
  SignAttendanceSheet: 'sign_attendance_sheet',
  Skills: 'my_assessments',
  Modules: 'modules',
  CatalogShareTrainingByEmail: 'share_training_email',
  CatalogShareTrainingOnCommunity: 'share_training_community',
  CatalogShareTrainingOnCommunitySelectBoard: 'select_board_or_user',
  AnsweredMessage: 'replied_message',
  MyTrainings: 'my_trainings',
  MyTrainingPaths: 'my_trainings_paths',
  TrainingPathDetail: 'training_path',
  Registration: 'sign_up_register',
  Bot: 'bexa_the_bot',
};
