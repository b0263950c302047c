import { createSelector } from '@reduxjs/toolkit';

import { i18n } from '#/core/i18n/i18n';
import { getScreenState, TYPE_IMAGE } from '#/core/media/fileUtils';
import { fileUriByScreenFormatter } from '#/core/media/mediaUriFormatters';
import type { RootState } from '#/core/store/state';

import { STEP_EXAM, STEP_SURVEY } from '../steps/constants';
import { getEmptySlots, parseHotSpotResponse, toWordEntry } from './answerHelpers';
import type { DragWordsEntry, HotSpotMarker } from './answerTypes';
import { type QuestionState, STATE_CORRECTED, STATE_CORRECTION, STATE_IN_PROGRESS } from './constants';
import type {
  DDropContent,
  DDropPair,
  DragWordsContent,
  FillBlanksContent,
  ImageHotSpotContent,
  MChoicesContent,
  OpenQContent,
  PollContent,
  QuestionType,
  Rating,
  RatingContent,
  SupportedQuestion,
} from './questionTypes';
import { answerSelector, answerValueSelector } from './selectors';

const contentOf = <Content>(_: RootState, props: { content: Content }) => props.content;
const stateOf = (_: RootState, props: { stepState: QuestionState }) => props.stepState;
const stepTypeOf = (_: RootState, props: { type?: string }) => props.type;
const valueOf = <Type extends QuestionType>(
  state: RootState,
  props: { content: SupportedQuestion & { questionType: Type } },
) => answerValueSelector<Type>(state, props.content);

export const dDropAnswerGenerator = () =>
  createSelector(
    [contentOf<DDropContent>],
    (question): { response: DDropPair[]; answerTally: (number | boolean)[] } => {
      if (question.error)
        return { response: question.userAnswers ?? [], answerTally: question.answerTally ?? [] };
      const response = question.originalResponse ?? [];
      return { response, answerTally: response.map(() => true) };
    },
  );

const getCorrectedWords = (question: DragWordsContent, stepState: QuestionState): DragWordsEntry[] => {
  if (stepState === STATE_CORRECTION) return (question.correctAnswers ?? []).map(toWordEntry);
  return (
    question.answersArr?.map((data, index) => ({ data, type: 'answer', index })) ?? getEmptySlots(question)
  );
};

export const dragWordsAnswerGenerator = () =>
  createSelector(
    [contentOf<DragWordsContent>, stateOf, valueOf<'dragthewords'>],
    (question, stepState, entries = []) =>
      stepState === STATE_IN_PROGRESS
        ? { field: entries, firstEmptyFieldIndex: entries.findIndex(({ data }) => data === '') }
        : { field: getCorrectedWords(question, stepState), firstEmptyFieldIndex: -1 },
  );

/** `correctAnswers` is the tally: 1 for each blank that is right. */
export const fillBlanksAnswerGenerator = () =>
  createSelector([contentOf<FillBlanksContent>, stateOf], (question, stepState) => ({
    answers: stepState === STATE_IN_PROGRESS ? [] : (question.answersArr ?? []),
    correctAnswers: stepState === STATE_CORRECTION ? (question.answerTally ?? []) : [],
  }));

const hotSpotImageOf = (state: RootState, { content }: { content: ImageHotSpotContent }) =>
  fileUriByScreenFormatter(getScreenState(state, TYPE_IMAGE, 'step'), (content.questionImage || '').trim());

export const imageHotSpotContentGenerator = () =>
  createSelector([contentOf<ImageHotSpotContent>, hotSpotImageOf], (question, questionImage) => ({
    ...question,
    questionImage,
    answerTally: parseHotSpotResponse(question).answerTally ?? [],
  }));

type HotSpotMarkers = {
  markers: HotSpotMarker[];
  correctAreasSizes: { width: number; height: number }[];
  userAnswersMarkers: HotSpotMarker[];
};

export const imageHotSpotMarkersGenerator = () =>
  createSelector(
    [contentOf<ImageHotSpotContent>, stateOf, valueOf<'imagehotspot'>],
    (question, stepState, markers = []): HotSpotMarkers => {
      if (stepState === STATE_IN_PROGRESS) return { markers, correctAreasSizes: [], userAnswersMarkers: [] };
      const response = parseHotSpotResponse(question);
      const points = (response.answersArr ?? []).map(([x, y]) => ({ x, y }));
      if (stepState === STATE_CORRECTED)
        return { markers: points, correctAreasSizes: [], userAnswersMarkers: [] };
      const areas = response.correctAnswers ?? [];
      return {
        markers: areas.map(([x, y]) => ({ x, y })),
        correctAreasSizes: areas.map(([x1, y1, x2, y2]) => ({ width: x2 - x1, height: y2 - y1 })),
        userAnswersMarkers: points,
      };
    },
  );

const getChecks = ({ choices }: MChoicesContent, field: 'is_right' | 'is_rightuser') =>
  Object.fromEntries(Object.entries(choices ?? {}).map(([id, choice]) => [id, choice[field] === 1]));

export const mChoicesAnswerGenerator = () =>
  createSelector(
    [contentOf<MChoicesContent>, stateOf, valueOf<'multiplechoice'>],
    (question, stepState, checks = {}) => ({
      checks: stepState === STATE_IN_PROGRESS ? checks : getChecks(question, 'is_rightuser'),
      correctChecks: stepState === STATE_IN_PROGRESS ? {} : getChecks(question, 'is_right'),
      allowMultipleChoices: Boolean(question.multiplechoices),
    }),
  );

const percentOf = (part: number, total: number) => (total ? (100 * part) / total : 0);

export const pollChoicesGenerator = () =>
  createSelector([contentOf<PollContent>], ({ choices }) =>
    Object.values(choices ?? {}).map(({ choice, choiceId }) => ({ label: choice ?? '', value: choiceId })),
  );

export const pollResultsGenerator = () =>
  createSelector([contentOf<PollContent>, stateOf], (question, stepState) => {
    if (stepState !== STATE_CORRECTED) return undefined;
    const nbUsers = question.count ?? 0;
    const list = Object.values(question.choices ?? {}).map(({ choice, choiceId, count }) => ({
      count: count ?? 0,
      label: choice ?? '',
      value: choiceId,
      percent: percentOf(count ?? 0, nbUsers),
    }));
    return { nbUsers, list };
  });

const RATINGS: Rating[] = [10, 9, 8, 7, 6, 5, 4, 3, 2, 1];

export const ratingResultsGenerator = () =>
  createSelector([contentOf<RatingContent>], question => {
    const nbUsers = question.count ?? 0;
    const distribution = RATINGS.map(key => {
      const number = question[`eval${key}`] ?? 0;
      return { key, number, percent: percentOf(number, nbUsers) };
    });
    const total = distribution.reduce((sum, { key, number }) => sum + key * number, 0);
    return { nbUsers, average: nbUsers ? Math.round((10 * total) / nbUsers) / 10 : 0, distribution };
  });

type OpenQAnswer = { text?: string; audio?: string; video?: string; document?: string; file?: string };

const getExamAttachments = ({
  videolink,
  docanswer,
  customdocanswer,
  fileurl,
}: OpenQContent): OpenQAnswer => ({
  ...(videolink ? { [videolink.toLowerCase().endsWith('.mp3') ? 'audio' : 'video']: videolink } : {}),
  ...(docanswer ? { document: docanswer } : {}),
  ...(customdocanswer && fileurl ? { file: fileurl } : {}),
});

export const openQAnswerGenerator = () =>
  createSelector([contentOf<OpenQContent>, stepTypeOf], (question, stepType): OpenQAnswer => {
    const answer = {
      ...(question.responseuser ? { text: question.responseuser } : {}),
      ...(stepType === STEP_EXAM ? getExamAttachments(question) : {}),
    };
    if (Object.keys(answer).length > 0) return answer;
    return { text: i18n.t(stepType === STEP_SURVEY ? 'oquestion_survey_empty' : 'oquestion_exam_empty') };
  });

export const openQCorrectionGenerator = () =>
  createSelector([contentOf<OpenQContent>, stepTypeOf], ({ correction, mark, commentary }, stepType) =>
    stepType === STEP_SURVEY
      ? undefined
      : {
          pending: correction === undefined,
          mark: mark === false || (mark ?? '') === '' ? undefined : `${mark}/20`,
          content: correction || undefined,
          comment: commentary || undefined,
        },
  );

const openAnswerOf = (state: RootState, { content }: { content: OpenQContent }) =>
  answerSelector(state, content.idStep, content.questionanswerId);

export const answerAttachmentsGenerator = () =>
  createSelector(
    [
      stepTypeOf,
      (state: RootState, props: { content: OpenQContent }) => openAnswerOf(state, props)?.video,
      (state: RootState, props: { content: OpenQContent }) => openAnswerOf(state, props)?.document,
    ],
    (stepType, video, attached) => (stepType === STEP_EXAM ? { video, document: attached } : undefined),
  );
