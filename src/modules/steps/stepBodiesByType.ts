import type { ComponentType } from 'react';

import type { StepBodyProps } from '#/modules/learning';
import {
  ExamStepBodyContainer,
  QuizStepBodyContainer,
  RandomQuizStepBodyContainer,
  SurveyStepBodyContainer,
} from '#/modules/quiz/ui';
import { ScormStepBody } from '#/modules/scorm/ui';

import { FileUploadStepBody } from './fileUpload/FileUploadStepBody';
import { DocumentStepBody } from './players/DocumentStepBody';
import { LtiStep } from './players/LtiStep';
import {
  ScreencastOmaticStepBodyContainer,
  ScreencastStepBodyContainer,
  VideoStepBodyContainer,
  WebcastStepBody,
} from './players/mediaSteps';
import { TextStepBody } from './players/TextStepBody';
import { IframeStepBody } from './players/WebDocumentView';

/** A kind without an entry shows nothing in the body area. */
export const stepBodiesByType: Partial<Record<string, ComponentType<StepBodyProps>>> = {
  text: TextStepBody,
  iframe: IframeStepBody,
  document: DocumentStepBody,
  video: VideoStepBodyContainer,
  webcast: WebcastStepBody,
  screencast: ScreencastStepBodyContainer,
  screencast_omatic: ScreencastOmaticStepBodyContainer,
  scorm: ScormStepBody,
  h5p: LtiStep,
  LtiProvider: LtiStep,
  fileupload: FileUploadStepBody,
  quiz: QuizStepBodyContainer,
  randomquiz: RandomQuizStepBodyContainer,
  exam: ExamStepBodyContainer,
  survey: SurveyStepBodyContainer,
};
