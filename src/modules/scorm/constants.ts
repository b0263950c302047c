export const FLAGS = {
  serverLoading: 'SCORM_SERVER_LOADING',
  serverError: 'SCORM_SERVER_ERROR',
  /** Holds the id of the step whose launch data the local server serves. */
  servedStep: 'SCORM_SERVER_LOADED_STEP',
  offlineSaving: 'SCORM_OFFLINE_PROGRESS_LOADING',
  onlineSaving: 'SCORM_ONLINE_PROGRESS_LOADING',
} as const;

/** The time that a package gets to report its last values before the learner moves on. */
export const OFFLINE_SAVING_DELAY = 1500;
export const ONLINE_SAVING_DELAY = 1500;
