/** The learner is answering. */
export const STATE_IN_PROGRESS = 'in_progress';
/** The learner's corrected attempt, without the right answers. */
export const STATE_CORRECTED = 'user';
/** The correction: right answers, mistakes and explanations. */
export const STATE_CORRECTION = 'orvanta';

export type QuestionState = typeof STATE_IN_PROGRESS | typeof STATE_CORRECTED | typeof STATE_CORRECTION;

export const DOCUMENT_TYPE_VIDEO = 'video';
export const DOCUMENT_TYPE_DOCUMENT = 'document';

export type AttachmentType = typeof DOCUMENT_TYPE_VIDEO | typeof DOCUMENT_TYPE_DOCUMENT;

/** In bytes, for a video picked from the library. */
export const MAX_ALLOWED_SIZE_VIDEO = 10485760;
/** In minutes. */
export const VIDEO_RECORDING_MAX_DURATION = 5;

export const TYPE_QUESTION_DDROP = 'dragndrop';
export const TYPE_QUESTION_YESNO = 'yesno';
export const TYPE_QUESTION_OPENCHOICE = 'openchoice';
export const TYPE_QUESTION_MCHOICES = 'multiplechoice';
export const TYPE_QUESTION_POLL = 'survey';
export const TYPE_QUESTION_RATING = 'evaluation';
export const TYPE_QUESTION_FILLBLANKS = 'fillintheblanks';
export const TYPE_QUESTION_DRAGWORDS = 'dragthewords';
export const TYPE_QUESTION_IMAGEHOTSPOT = 'imagehotspot';

/** The flag that is set while the answers of a step are being posted. */
export const QUIZ_VALIDATION_LOADING = 'QUIZ_VALIDATION_LOADING';
