import type { Id } from '#/core/api/values';
import { colors } from '#/core/colors';
import { isScorm } from '#/core/content/scormUtils';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { IconName } from '#/fonts/icons/IconName';
import { type IllustrationName, illustrations } from '#/images/images';

type StepType = {
  icon: IconName;
  illustration?: IllustrationName;
  /** Which steps of this type can be downloaded. Absent means none. */
  download?: 'all' | 'uploaded' | 'scorm';
  /** The content endpoint. */
  content?: string;
  /** The endpoint for answers. */
  validation?: string;
};

/** Every step type, keyed by its backend name. */
const stepTypes: Partial<Record<string, StepType>> = {
  text: {
    icon: 'text',
    illustration: 'step-text',
    download: 'all',
    content: '/step_text/{id}?visualization=true',
  },
  video: {
    icon: 'video',
    illustration: 'step-video',
    download: 'uploaded',
    content: '/step_video/{id}?visualization=true',
  },
  document: {
    icon: 'document',
    illustration: 'step-document',
    download: 'uploaded',
    content: '/step_document/{id}?visualization=true',
  },
  iframe: {
    icon: 'iframe',
    illustration: 'step-iframe',
    content: '/step_iframe/{id}?visualization=true',
  },
  webcast: {
    icon: 'video',
    illustration: 'step-webcast',
    download: 'all',
    content: '/step_webcast/{id}?visualization=true',
  },
  screencast: {
    icon: 'video',
    illustration: 'step-screencast',
    download: 'all',
    content: '/step_screencast/{id}?visualization=true',
  },
  screencast_omatic: {
    icon: 'screen',
    illustration: 'step-screencast',
    download: 'all',
    content: '/step_screencast_omatic/{id}/true',
  },
  ubicast: { icon: 'video', illustration: 'step-screencast' },
  scorm: {
    icon: 'scorm',
    illustration: 'step-scorm',
    download: 'scorm',
    content: '/scormitems/getScormDetails/{id}',
  },
  quiz: {
    icon: 'quiz',
    illustration: 'step-quiz',
    download: 'all',
    content: '/step_quiz/{id}?visualization=true&correction={correction}',
    validation: '/step_quiz/validateQuiz/{id}',
  },
  randomquiz: {
    icon: 'questions-mix',
    illustration: 'step-questionsmix',
    download: 'all',
    content: '/step_randomquiz/{id}?visualization=true',
    validation: '/step_randomquiz/validateQuiz/{id}',
  },
  quiz_varnel: { icon: 'quiz', illustration: 'step-quiz' },
  exam: {
    icon: 'exam',
    illustration: 'step-exam',
    content: '/step_quiz/{id}?visualization=true&correction={correction}',
    validation: '/step_quiz/validateQuiz/{id}',
  },
  survey: {
    icon: 'module-enquete',
    illustration: 'step-survey',
    download: 'all',
    content: '/step_survey/{id}?visualization=true&correction={correction}',
    validation: '/step_survey/validateSurvey/{id}',
  },
  fileupload: {
    icon: 'upload',
    illustration: 'step-fileupload',
    content: '/step_fileupload/{id}?visualization=true',
  },
  h5p: {
    icon: 'h5p',
    illustration: 'step-iframe',
    content: '/step_h5p/{id}?visualization=true',
  },
  LtiProvider: {
    icon: 'goodhabitz',
    content: '/step_lti_provider/{id}?visualization=true',
  },
};

export const getStepIcon = (type: string) => stepTypes[type]?.icon;

export const getStepIllustration = (type: string) => {
  const name = stepTypes[type]?.illustration;
  return name && illustrations[name];
};

export const getStepTypeName = (type: string) => i18n.t(`step_types.${type}`, { defaultValue: '' });

/** Empty for a type that the app cannot open. */
export const getStepEndpoint = (stepId: Id, type: string, correction = true) =>
  (stepTypes[type]?.content ?? '')
    .replace('{id}', String(stepId))
    .replace('{correction}', String(correction));

/** Empty for a type without questions. */
export const getValidateEndPoint = (stepId: Id, type: string) =>
  (stepTypes[type]?.validation ?? '').replace('{id}', String(stepId));

type TypedStep = {
  type: string;
  /** The source of a video or document, or the standard of a SCORM package. */
  uploadType?: string | null;
};

export const isStepDownloadable = ({ type, uploadType }: TypedStep) => {
  switch (stepTypes[type]?.download) {
    case 'all':
      return true;
    case 'uploaded':
      return uploadType?.toLowerCase() === 'upload';
    case 'scorm':
      return isScorm(uploadType);
    default:
      return false;
  }
};

/** Undefined until something is downloaded. */
export type DownloadState = 'in_progress' | 'terminated';

const downloadIcons = { default: 'download', downloaded: 'download' } as const;

const colorDownloadIcons = {
  default: colors.baliHaiGrey,
  terminated: colors.green,
  disabled: colors.catskillWhite,
};

export const getDownloadIcon = (isDownloadable: boolean, state?: DownloadState) =>
  isDownloadable && state === 'terminated' ? downloadIcons.downloaded : downloadIcons.default;

export const getDownloadIconColor = (isDownloadable: unknown, state?: DownloadState) => {
  if (isDownloadable !== true) return colorDownloadIcons.disabled;
  return state === 'terminated' ? colorDownloadIcons.terminated : colorDownloadIcons.default;
};

type GradedStep = { type: string; status?: string | null; score?: number | null };

/** Describes the learner's progress in a step. */
export const getStepSubtitle = ({ type, status, score }: GradedStep, isSyncing = false) => {
  if (isSyncing) return i18n.t('syncing');
  switch (status) {
    case 'locked':
      return i18n.t('step_sub_locked');
    case 'pending':
      return i18n.t(type === 'exam' ? 'step_sub_pending_correction' : 'step_sub_in_progress');
    case 'notstarted':
    case 'notaccessible':
      return i18n.t('step_sub_to_do');
    case 'success':
    case 'failed':
      return score == null ? i18n.t('step_sub_finished') : `${i18n.t('score')} ${score}%`;
    default:
      return undefined;
  }
};

type StepProps = { route?: { params?: object }; stepId?: Id };

export const getStepIdFromProps = (props: StepProps) =>
  NavigationService.getParam(props, 'stepId', props.stepId);

export const getStepById = <Step>({ items }: { items: Partial<Record<string, Step>> }, stepId: Id) =>
  items[stepId];

/** A corrected quiz also contains corrected copies of its questions; this leaves them out. */
export const getOriginalQuestions = <Questions>(content: {
  originalQuestions?: Questions;
  questions?: Questions;
}) => content.originalQuestions ?? content.questions;
