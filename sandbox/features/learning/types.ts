export type StepKind =
  | 'text'
  | 'video'
  | 'document'
  | 'iframe'
  | 'webcast'
  | 'screencast'
  | 'screencast_omatic'
  | 'ubicast'
  | 'scorm'
  | 'quiz'
  | 'randomquiz'
  | 'quiz_varnel'
  | 'exam'
  | 'survey'
  | 'fileupload'
  | 'h5p'
  | 'LtiProvider';

export interface Step {
  id: number;
  kind: StepKind;
  title: string;
  /** Where a video or document comes from ("upload", "embed"), or the standard of a SCORM package. */
  uploadType?: string;
}

export interface Module {
  id: number;
  title: string;
  /** A physical module is attended in a classroom session. */
  type: 'online' | 'physical';
  steps: Step[];
  /** The module opens this many days after the learner's enrolment. */
  opensAfterDays?: number;
}

type TrainingType = 'blended' | 'elearning' | 'physical' | 'remote' | 'physical_remote';

export interface Training {
  id: number;
  title: string;
  imageUrl: string;
  type: TrainingType;
  minutes: number;
  categoryIds: number[];
  /** HTML. */
  description: string;
  /** HTML. */
  objective: string;
  modules: Module[];
  isSequential?: boolean;
  isBlocked?: boolean;
  /** Learner ids. */
  trainerIds?: number[];
  certificate?: { id: number; name: string; imgUrl: string };
  rankingType?: 'subscription_progress' | 'steps_score';
  nbSkills?: number;
  external?: { catalogName: string; url: string };
  /** First and last day of access, counted from the enrolment. */
  accessDays?: [first: number, last: number];
}

export interface Path {
  id: number;
  name: string;
  imageUrl: string;
  trainingIds: number[];
}

export type StepState = 'notstarted' | 'pending' | 'success' | 'failed';

export interface StepResult {
  state: StepState;
  /** Percent. */
  score: number | null;
}

/** A learner's seat in one session of a physical module. */
export interface Booking {
  sessionId: number;
  sessionType: 'face-to-face' | 'virtual';
  attended: boolean;
}

export interface Enrolment {
  training: Training;
  enrolledAt: number;
  /** By step id. */
  results: Map<number, StepResult>;
  /** By module id. */
  bookings: Map<number, Booking>;
  seconds: number;
  connections: number;
  lastConnection: number | null;
}
