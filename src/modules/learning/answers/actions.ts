import { createAction } from '@reduxjs/toolkit';

import type { Id } from '../types';
import type { AnswerValue, ExamAttachment, StepAnswers } from './answerTypes';
import type { AttachmentType } from './constants';

// `answerId` is always the question's `questionanswerId`.

export const storeAnswer = createAction('STORE_ANSWER', (stepId: Id, answerId: Id, value: AnswerValue) => ({
  payload: { stepId, answerId, value },
}));

export const setInitialAnswers = createAction('SET_INITIAL_ANSWERS', (stepId: Id, callback?: () => void) => ({
  payload: { stepId, callback },
}));

export const storeInitialAnswers = createAction('STORE_INITAL_ANSWERS', (stepId: Id, items: StepAnswers) => ({
  payload: { stepId, items },
}));

export const selectAttachment = createAction(
  'SELECT_ATTACHMENT_FOR_EXAM',
  (trainingId: Id, stepId: Id, answerId: Id, type: AttachmentType) => ({
    payload: { trainingId, stepId, answerId, type },
  }),
);

export const saveAttachment = createAction(
  'SAVE_ATTACHMENT_FOR_EXAM',
  (stepId: Id, answerId: Id, type: AttachmentType, data: ExamAttachment) => ({
    payload: { stepId, answerId, type, data },
  }),
);

export const clearAttachment = createAction(
  'CLEAR_ATTACHMENT_FOR_EXAM',
  (stepId: Id, answerId: Id, type: AttachmentType) => ({ payload: { stepId, answerId, type } }),
);

export const sendExamVideo = createAction(
  'SEND_EXAM_VIDEO',
  (trainingId: Id, stepId: Id, answerId: Id, uri: string) => ({
    payload: { trainingId, stepId, answerId, uri },
  }),
);

export const checkMandatoryQuestions = createAction(
  'CHECK_MANDATORY_QUESTIONS',
  (stepId: Id, successCallback: () => void, errorCallback: (questionIndex: number) => void) => ({
    payload: { stepId, successCallback, errorCallback },
  }),
);
