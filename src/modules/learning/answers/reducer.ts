import { createReducer } from '@reduxjs/toolkit';

import { getOriginalQuestions } from '#/core/content/stepUtils';
import { storeRestored } from '#/core/store/persistence';

import { storeStep } from '../steps/actions';
import type { ById, Id } from '../types';
import { clearAttachment, saveAttachment, storeAnswer, storeInitialAnswers } from './actions';
import { getAnswerValue, renewPairs } from './answerHelpers';
import type { QuizAnswer, StepAnswers } from './answerTypes';
import { DOCUMENT_TYPE_DOCUMENT, DOCUMENT_TYPE_VIDEO, TYPE_QUESTION_DDROP } from './constants';

/** By step id. */
type QuizAnswersState = ById<StepAnswers>;

const initialState: QuizAnswersState = {};

const updateAnswer = (state: QuizAnswersState, stepId: Id, answerId: Id, fields: QuizAnswer) => {
  const answers = (state[stepId] ??= {});
  answers[answerId] = { ...answers[answerId], ...fields };
};

export const quizAnswersReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeAnswer, (state, { payload: { stepId, answerId, value } }) => {
      updateAnswer(state, stepId, answerId, { value });
    })
    .addCase(storeInitialAnswers, (state, { payload: { stepId, items } }) => {
      state[stepId] = items;
    })
    .addCase(saveAttachment, (state, { payload: { stepId, answerId, type, data } }) => {
      updateAnswer(state, stepId, answerId, { [type]: data });
    })
    .addCase(clearAttachment, (state, { payload: { stepId, answerId, type } }) => {
      delete state[stepId]?.[answerId]?.[type];
    })
    .addCase(storeStep, (state, { payload: { stepId, content } }) => {
      if (content?.kind !== 'questions') return;
      for (const question of getOriginalQuestions(content) ?? []) {
        const answer = state[stepId]?.[question.questionanswerId];
        if (question.questionType !== TYPE_QUESTION_DDROP || answer?.type !== TYPE_QUESTION_DDROP) continue;
        const pairs = getAnswerValue(question, answer);
        if (pairs) answer.value = renewPairs(question, pairs);
      }
    })
    .addCase(storeRestored, state => {
      for (const answer of Object.values(state).flatMap(answers => Object.values(answers ?? {}))) {
        for (const type of [DOCUMENT_TYPE_VIDEO, DOCUMENT_TYPE_DOCUMENT] as const) {
          const file = answer?.[type];
          // Only an uploaded file has a name.
          if (!file || file.name) continue;
          // A phone's recording can still be sent after a restart.
          if (file.uri?.startsWith('file:')) answer[type] = { uri: file.uri };
          else delete answer[type];
        }
      }
    });
});
