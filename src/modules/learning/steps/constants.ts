export const STEP_RANDOM_QUIZ = 'randomquiz';
export const STEP_QUIZ = 'quiz';
export const STEP_EXAM = 'exam';
export const STEP_SURVEY = 'survey';
export const STEP_SCORM = 'scorm';
export const STEP_LTI_PROVIDER = 'LtiProvider';

/** The message of the error thrown for a step kind without a content or validation endpoint. */
export const INVALID_STEP_TYPE = 'invalid_step_type';

export const STEP_MODE_SPRINT = 'sprint';
export const STEP_MODE_TRAINING = 'training';

export type StepMode = typeof STEP_MODE_SPRINT | typeof STEP_MODE_TRAINING;

/** Set while the open step shows its downloaded copy, because the server could not be reached. */
export const STEP_DOWNLOAD_SHOWING = 'STEP_IS_DOWNLOAD_SHOWING';

/** Kinds whose body has screens of its own, and so no full-screen control. */
export const MULTIPLE_SCREENS_STEPS: readonly string[] = [
  STEP_RANDOM_QUIZ,
  STEP_QUIZ,
  STEP_SURVEY,
  STEP_EXAM,
  'quiz_varnel',
  'video',
  'webcast',
  'screencast_omatic',
];

export const LTI_STEP_TYPES = { H5P: 'h5p', GOOD_HABITZ: 'goodhabitz' } as const;

export const DISPLAY_OVERLAY_SWIPE = 'step/display-overlay-swipe';
