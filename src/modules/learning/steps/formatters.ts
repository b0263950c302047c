import { weakMapMemoize } from '@reduxjs/toolkit';

import { type ServerList, valuesOf } from '#/core/api/values';
import { getscormItemSyncState, type ScormItems } from '#/core/content/scormUtils';
import {
  getDownloadIcon,
  getDownloadIconColor,
  getStepById,
  getStepIcon,
  getStepSubtitle,
  isStepDownloadable,
} from '#/core/content/stepUtils';
import { i18n } from '#/core/i18n/i18n';

import { isAnswerRight } from '../answers/answerHelpers';
import { formatQuestion } from '../answers/formatters';
import type { QuestionResponse, QuizQuestion } from '../answers/questionTypes';
import type { Id, Loose } from '../types';
import { sortByPosition } from '../utils';
import { STEP_SCORM } from './constants';
import type { StepsState } from './reducer';
import type {
  DocumentFields,
  LtiFields,
  QuestionsContent,
  QuizFields,
  ScormDataFields,
  ScormFields,
  StepContent,
  StepItem,
  StepsTabRow,
  TextFields,
  VideoFields,
  WebcastFields,
} from './types';

/** The response of any content endpoint. Each step kind sends a subset of these fields. */
export type StepContentResponse = TextFields &
  VideoFields &
  WebcastFields &
  DocumentFields &
  ScormFields &
  QuizFields &
  LtiFields &
  Loose<{
    id: Id;
    description: string;
    name: string;
    videoDetails: Loose<{ url: string }>;
    /** SCORM only. `idorigin` and `uid` locate the package's archive. */
    data: ScormDataFields & Loose<{ idorigin: Id; uid: string }>;
    questions: ServerList<QuestionResponse>;
    originalQuestions: ServerList<QuestionResponse>;
  }>;

type StepDetails = Loose<{ userstepstateState: string }>;
type ContentFormatter = (content: StepContentResponse, step?: StepDetails | null) => StepContent;

const formatTextContent: ContentFormatter = ({ content }) => ({ kind: 'text', content });

const formatFileUploadContent: ContentFormatter = ({ id, description, name, url }) => ({
  kind: 'fileupload',
  id,
  description: description || '',
  name: name || '',
  url: url || '',
});

const formatVideoContent: ContentFormatter = ({ type, url, sdLink, hlsLink, hdLink }) => ({
  kind: 'video',
  type,
  url,
  sdLink,
  hlsLink,
  hdLink,
});

const formatIframeContent: ContentFormatter = ({ url }) => ({ kind: 'iframe', url });

const formatWebcastContent: ContentFormatter = ({ recordId, webcastId }) => ({
  kind: 'webcast',
  recordId,
  webcastId,
});

const formatScreencastOmatic: ContentFormatter = ({ videoDetails }) => ({
  kind: 'screencast_omatic',
  url: videoDetails?.url,
});

const formatScreencastContent: ContentFormatter = ({ recordId }) => ({ kind: 'screencast', recordId });

const formatDocumentContent: ContentFormatter = ({ type, url, uuid, boxid, allowdownload }) => ({
  kind: 'document',
  type,
  url,
  uuid,
  boxid,
  allowdownload,
});

const scormContent: ContentFormatter = ({ base_url, idtraining, scormUrl, data }) => ({
  kind: 'scorm',
  base_url,
  idtraining,
  scormUrl,
  idstep: data?.idstep,
  datafromlms: data?.datafromlms,
  masteryscore: data?.masteryscore,
  maxtime: data?.maxtime,
  timelimitaction: data?.timelimitaction,
  completionthreshold: data?.completionthreshold,
  href: data?.href,
});

const formatQuestions = (questions: ServerList<QuestionResponse>) =>
  sortByPosition(valuesOf(questions).map(formatQuestion));

const withVerdict = (question: QuizQuestion) => ({ ...question, isAnswerRight: isAnswerRight(question) });

const formatQuestionsContent = ({
  questions,
  originalQuestions,
  ...fields
}: StepContentResponse): QuestionsContent => ({
  ...fields,
  kind: 'questions',
  ...(questions != null && { questions: formatQuestions(questions).map(withVerdict) }),
  ...(originalQuestions != null && { originalQuestions: formatQuestions(originalQuestions) }),
});

const formatExamContent: ContentFormatter = (content, step) => ({
  ...formatQuestionsContent(content),
  pendingCorrection: step?.userstepstateState === 'pending',
});

const contentFormatters: Partial<Record<string, ContentFormatter>> = {
  text: formatTextContent,
  fileupload: formatFileUploadContent,
  video: formatVideoContent,
  iframe: formatIframeContent,
  webcast: formatWebcastContent,
  screencast_omatic: formatScreencastOmatic,
  screencast: formatScreencastContent,
  document: formatDocumentContent,
  scorm: scormContent,
  survey: formatQuestionsContent,
  randomquiz: formatQuestionsContent,
  quiz: formatQuestionsContent,
  quiz_varnel: formatQuestionsContent,
  exam: formatExamContent,
};

/** The kinds without a formatter ("h5p" and "LtiProvider") keep the whole response. */
export const formatStepContent = (
  stepWidget: string,
  content: StepContentResponse,
  step?: StepDetails | null,
): StepContent => contentFormatters[stepWidget]?.(content, step) ?? { ...content, kind: 'lti' };

const formatStepRow = (
  step: StepItem,
  stepId: number,
  isSyncing: boolean,
  isConnected: boolean,
): StepsTabRow => {
  const { title = '', type = '', status, score, uploadType, downloadState } = step;
  const isScormSyncing = type === STEP_SCORM ? isSyncing : undefined;
  const downloadable = isStepDownloadable({ type, uploadType });
  const canAccessUI = isConnected || (downloadable && downloadState === 'terminated');
  return {
    id: stepId,
    title,
    type,
    status,
    subtitle: getStepSubtitle({ type, status, score }, isScormSyncing),
    icon: getStepIcon(type),
    iconDone: status === 'failed' || status === 'success' || status === 'pending',
    downloadable,
    downloadState,
    dowwnloadIcon: getDownloadIcon(downloadable, downloadState),
    dowwnloadIconColor: getDownloadIconColor(downloadable, downloadState),
    isScormSyncing,
    canAccessUI,
    canAccess: canAccessUI && status !== 'locked' && !isScormSyncing,
    canDownload: isConnected && downloadable && downloadState !== 'in_progress' && !isScormSyncing,
  };
};

/** A row keeps its identity until its step or the language changes. */
const stepRowOf = weakMapMemoize(
  (step: StepItem, stepId: number, isSyncing: boolean, isConnected: boolean, _locale: string) =>
    formatStepRow(step, stepId, isSyncing, isConnected),
);

export const formatStepForTrainingView = (
  stepId: number,
  steps: StepsState,
  scorm: ScormItems,
  isConnected: boolean,
): StepsTabRow | undefined => {
  const step = getStepById(steps, stepId);
  return step && stepRowOf(step, stepId, getscormItemSyncState(scorm, stepId), isConnected, i18n.locale);
};
