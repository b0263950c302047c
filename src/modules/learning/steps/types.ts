import type { DownloadState } from '#/core/content/stepUtils';
import type { IconName } from '#/fonts/icons/IconName';
import type { ScreenOrientation } from '#/platform/orientation/types';

import type { QuizQuestion } from '../answers/questionTypes';
import type { Id, Loose, StepNav, Switch } from '../types';
import type { StepMode } from './constants';

export type TextFields = Loose<{ content: string }>;

export type VideoFields = Loose<{
  /** "upload" for a file on the platform; anything else for a link to a video site. */
  type: string;
  url: string;
  sdLink: string;
  hlsLink: string;
  hdLink: string;
}>;

export type WebcastFields = Loose<{ recordId: string; webcastId: string }>;

export type DocumentFields = Loose<{
  /** "upload" for a file in the document service, "embed" for the page at `url`. */
  type: string;
  url: string;
  uuid: string;
  boxid: string;
  allowdownload: Switch;
}>;

export type ScormFields = Loose<{ base_url: string; idtraining: Id; scormUrl: string }>;

export type ScormDataFields = Loose<{
  idstep: Id;
  datafromlms: string;
  masteryscore: number | string;
  maxtime: string;
  timelimitaction: string;
  completionthreshold: number | string;
  /** The path of the launch file inside the package. */
  href: string;
}>;

export type QuizFields = Loose<{
  /** The learner has a corrected attempt. */
  correction: boolean;
  showcorrection: Switch;
  /** The number of attempts allowed; no limit when missing. */
  limited: number | false;
  remainingTest: number;
  /** In minutes; no limit when missing. */
  timer: number | false;
  minimumscore: number | false;
  /** In seconds. */
  timespent: number;
  success: boolean;
  /** The score of the last attempt, in percent. */
  result: number | false;
}>;

export type LtiFields = Loose<{
  launch_url: string;
  launch_data: Record<string, string | number>;
  signature: string;
  ltiType: string;
}>;

/** The content of a quiz, random quiz, exam or survey. */
export type QuestionsContent = QuizFields & {
  kind: 'questions';
  /** After a corrected attempt these hold the learner's answers and the correction. */
  questions?: QuizQuestion[];
  /** The questions as they are to be answered. Only present after a corrected attempt. */
  originalQuestions?: QuizQuestion[];
  /** Exams only: a trainer has yet to correct the attempt. */
  pendingCorrection?: boolean;
};

/** `kind` is set by the formatter: a step opened from a sprint has no `type` to discriminate on. */
export type StepContent =
  | ({ kind: 'text' } & TextFields)
  | { kind: 'fileupload'; id?: Id | null; description: string; name: string; url: string }
  | ({ kind: 'video' } & VideoFields)
  | { kind: 'iframe'; url?: string | null }
  | ({ kind: 'webcast' } & WebcastFields)
  | { kind: 'screencast_omatic'; url?: string | null }
  | { kind: 'screencast'; recordId?: string | null }
  | ({ kind: 'document' } & DocumentFields)
  | ({ kind: 'scorm' } & ScormFields & ScormDataFields)
  | QuestionsContent
  | ({ kind: 'lti' } & LtiFields);

export type ContentKind = StepContent['kind'];
export type ContentOf<Kind extends ContentKind> = Extract<StepContent, { kind: Kind }>;

export type StepStatus = 'locked' | 'notaccessible' | 'notstarted' | 'pending' | 'success' | 'failed';

/** Answers that were posted without a known outcome. */
export type UnconfirmedPost = {
  /** The attempt's number and answers, as JSON. */
  answers: string;
  /** The time spent that each try reported. */
  timesSpent: number[];
  /** Identifies the corrected attempt that the server had before the post, if any. */
  resultBefore?: string;
};

/** Several actions each write some of the fields, so any of them can be missing. */
export type StepItem = {
  id?: number;
  title?: string;
  status?: StepStatus;
  /** The step kind, such as "text" or "quiz". */
  type?: string;
  score?: number | null;
  /** Whether the step's module is open to the learner. */
  isAccessible?: boolean;
  /** When the step's module opens, in UTC. */
  moduleDelayDate?: string | null;
  /** "upload" for an uploaded document or video; the standard of a SCORM package. */
  uploadType?: string | null;
  nav?: StepNav;
  content?: StepContent;
  /** When `nav` and `content` were stored. */
  lastFetchDate?: number;
  downloadState?: DownloadState;
  /** Sent answers wait in the offline queue, or their results are being fetched. */
  isQueued?: boolean;
  /** How many attempts at the questions were started on this device. */
  attemptNumber?: number;
  /** The last of them was accepted or queued, so its answers are final. */
  isAttemptOver?: boolean;
  /** Of the last attempt's time limit. Cleared when the learner goes back from the questions. */
  secondsLeft?: number;
  unconfirmedPost?: UnconfirmedPost;
  /** The server has accepted answers since the content was fetched. */
  hasNewResult?: boolean;
  isDocumentDownloading?: boolean;
};

/** A row of the steps tab: a step, or the sessions of a physical module (type "sessions", with the module's id). */
export type StepsTabRow = {
  id: number;
  title: string;
  moduleTitle?: string;
  type: string;
  status?: string;
  subtitle?: string;
  icon?: IconName;
  iconDone?: boolean;
  downloadable: boolean;
  downloadState?: DownloadState;
  dowwnloadIcon: IconName;
  dowwnloadIconColor: string;
  isScormSyncing?: boolean;
  /** False dims the row. */
  canAccessUI: boolean;
  canAccess: boolean;
  canDownload: boolean;
};

/** The props that the step screen passes to every step body. */
export type StepBodyProps = {
  stepTitle: string;
  trainingId: number;
  stepId: number;
  type: string;
  mode: StepMode;
  screenOrientation: ScreenOrientation;
  isFullscreen: boolean;
  /** Adds a header button that downloads the original document. Ignored in a sprint. */
  showDownloadButton: (documentId: string) => void;
  /** Registers work to finish before the learner leaves; it calls `navigate` when it is done. */
  setNavigationForwardAction: (action: (navigate: () => void) => void) => void;
};
