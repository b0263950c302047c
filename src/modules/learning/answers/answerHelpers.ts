import { toArray } from '#/core/api/values';
import { stripQueryString } from '#/core/media/fileUtils';

import type {
  AnswerValue,
  AnswerValues,
  DDropValue,
  DragWordsEntry,
  QuizAnswer,
  StepAnswers,
} from './answerTypes';
import {
  TYPE_QUESTION_DDROP,
  TYPE_QUESTION_DRAGWORDS,
  TYPE_QUESTION_FILLBLANKS,
  TYPE_QUESTION_IMAGEHOTSPOT,
  TYPE_QUESTION_MCHOICES,
  TYPE_QUESTION_OPENCHOICE,
  TYPE_QUESTION_POLL,
  TYPE_QUESTION_RATING,
  TYPE_QUESTION_YESNO,
} from './constants';
import type {
  AnswerTally,
  DDropContent,
  DDropItem,
  DragWordsContent,
  HotSpotResponse,
  ImageHotSpotContent,
  QuestionType,
  QuizQuestion,
} from './questionTypes';

/** A stored value has the shape of its question's type, which the store's type cannot express. */
export const getAnswerValue = <Type extends QuestionType>(
  _question: { questionType: Type },
  answer: QuizAnswer | undefined,
) => answer?.value as AnswerValues[Type] | undefined;

const countBlanks = (pieces: number) => Math.max(pieces - 1, 0);

export const getEmptySlots = ({ questionBits, questionTags }: DragWordsContent) =>
  (questionBits ?? []).map((_, position): DragWordsEntry => ({
    data: '',
    type: 'answer',
    index: position + (questionTags?.length ?? 0),
  }));

export const toWordEntry = (data: string, index: number): DragWordsEntry => ({ data, type: 'tags', index });

/** The blanks that a complete answer fills: all of them, or one per word when there are fewer words. */
export const getBlanksToFill = (entries: readonly DragWordsEntry[]) => {
  const words = entries.filter(({ type }) => type === 'tags').length;
  return entries.slice(0, Math.min(words, countBlanks(entries.length - words)));
};

export const parseHotSpotResponse = ({ responseObject }: ImageHotSpotContent): HotSpotResponse => {
  try {
    const { answersArr, correctAnswers, answerTally } = JSON.parse(responseObject ?? '');
    return {
      answersArr: toArray(answersArr),
      correctAnswers: toArray(correctAnswers),
      answerTally: toArray(answerTally),
    };
  } catch {
    return {};
  }
};

/** The value of an untouched answer. */
const getInitialAnswer = (question: QuizQuestion): AnswerValue | undefined => {
  switch (question.questionType) {
    case TYPE_QUESTION_DDROP: {
      const leftItems = question.response?.top ?? [];
      return { left_list: leftItems, right_list: leftItems.map(() => null) };
    }
    case TYPE_QUESTION_YESNO:
    case TYPE_QUESTION_OPENCHOICE:
    case TYPE_QUESTION_POLL:
      return '';
    case TYPE_QUESTION_MCHOICES:
      return Object.fromEntries(
        Object.values(question.choices ?? {}).map(({ choiceId }) => [choiceId, false]),
      );
    case TYPE_QUESTION_RATING:
      return 0;
    case TYPE_QUESTION_FILLBLANKS:
      return Object.fromEntries((question.questionBits ?? []).slice(1).map((_, blank) => [blank, '']));
    case TYPE_QUESTION_DRAGWORDS:
      return [...getEmptySlots(question), ...(question.questionTags ?? []).map(toWordEntry)];
    case TYPE_QUESTION_IMAGEHOTSPOT:
      return [];
    default:
      return undefined;
  }
};

export const buildInitialAnswers = (questions: readonly QuizQuestion[] = []): StepAnswers =>
  Object.fromEntries(
    questions.map(question => [
      question.questionanswerId,
      { type: question.questionType, value: getInitialAnswer(question) },
    ]),
  );

const isSame = (first: unknown, second: unknown) => JSON.stringify(first) === JSON.stringify(second);

/** The question's own copy of an answered item. Returns the item itself if none or several could be meant. */
const renewItem = (item: DDropItem, offered: readonly DDropItem[]) => {
  const isAlike = ({ text, img }: DDropItem) =>
    text === item.text && stripQueryString(img) === stripQueryString(item.img);
  const [match, ...others] = offered.filter(isAlike);
  const isClear = match && others.every(other => isSame(other, match));
  return isClear ? match : item;
};

/** The address of a picture may have been signed anew since the learner paired it. */
export const renewPairs = (
  { response }: DDropContent,
  { left_list, right_list }: DDropValue,
): DDropValue => ({
  left_list: left_list.map(left => renewItem(left, response?.top ?? [])),
  right_list: right_list.map(right => right && renewItem(right, response?.bottom ?? [])),
});

const listWords = (entries: readonly DragWordsEntry[] | undefined) => entries?.map(({ data }) => data).sort();

/** False if the question was edited after it was answered: its view could not restore that answer. */
export const isAnswerTo = (question: QuizQuestion, answer: QuizAnswer | undefined): boolean => {
  if (!answer || answer.type !== question.questionType) return false;
  const untouched = { value: getInitialAnswer(question) };
  switch (question.questionType) {
    case TYPE_QUESTION_DDROP: {
      const { left_list, right_list = [] } = getAnswerValue(question, answer) ?? {};
      const offered = question.response?.bottom ?? [];
      return (
        isSame(left_list, question.response?.top ?? []) &&
        right_list.every(right => !right || offered.some(item => isSame(item, right)))
      );
    }
    case TYPE_QUESTION_POLL: {
      const choices = Object.values(question.choices ?? {});
      return !answer.value || choices.some(({ choiceId }) => `${choiceId}` === `${answer.value}`);
    }
    case TYPE_QUESTION_MCHOICES:
    case TYPE_QUESTION_FILLBLANKS:
      return isSame(Object.keys(answer.value ?? {}), Object.keys(untouched.value ?? {}));
    case TYPE_QUESTION_DRAGWORDS:
      return isSame(
        listWords(getAnswerValue(question, answer)),
        listWords(getAnswerValue(question, untouched)),
      );
    default:
      return true;
  }
};

export const isQuestionAnswered = (question: QuizQuestion, answer: QuizAnswer | undefined): boolean => {
  if (!answer) return false;
  switch (question.questionType) {
    case TYPE_QUESTION_DDROP:
      return getAnswerValue(question, answer)?.right_list.every(item => item !== null) ?? false;
    case TYPE_QUESTION_YESNO:
    case TYPE_QUESTION_RATING:
      return Boolean(answer.value);
    case TYPE_QUESTION_POLL:
      return (answer.value ?? '') !== '';
    case TYPE_QUESTION_OPENCHOICE:
      return Boolean(
        answer.value || answer.video?.fileId || answer.document?.boxId || answer.document?.fileId,
      );
    case TYPE_QUESTION_MCHOICES:
      return Object.values(getAnswerValue(question, answer) ?? {}).includes(true);
    case TYPE_QUESTION_FILLBLANKS: {
      const texts = getAnswerValue(question, answer);
      return texts !== undefined && Object.values(texts).every(text => text.trim() !== '');
    }
    case TYPE_QUESTION_DRAGWORDS: {
      const entries = getAnswerValue(question, answer);
      return entries !== undefined && getBlanksToFill(entries).every(({ type }) => type === 'tags');
    }
    case TYPE_QUESTION_IMAGEHOTSPOT:
      return getAnswerValue(question, answer)?.length === Number(question.answerNumber ?? 0);
    default:
      return false;
  }
};

/** False for a question that no input can complete, which must not block the validation. */
export const isQuestionAnswerable = (question: QuizQuestion): boolean => {
  switch (question.questionType) {
    case TYPE_QUESTION_DDROP:
      return (question.response?.bottom?.length ?? 0) >= (question.response?.top?.length ?? 0);
    case TYPE_QUESTION_MCHOICES:
    case TYPE_QUESTION_POLL:
      return Object.keys(question.choices ?? {}).length > 0;
    case TYPE_QUESTION_IMAGEHOTSPOT:
      return Boolean((question.questionImage || '').trim());
    default:
      return getInitialAnswer(question) !== undefined;
  }
};

const hasNoMistake = (tally: AnswerTally | null | undefined) => !tally?.includes(0);

/** The verdict on a corrected question; null when it is neither right nor wrong, or not corrected yet. */
export const isAnswerRight = (question: QuizQuestion): boolean | null => {
  switch (question.questionType) {
    case TYPE_QUESTION_DDROP:
    case TYPE_QUESTION_FILLBLANKS:
    case TYPE_QUESTION_DRAGWORDS:
      return hasNoMistake(question.answerTally);
    case TYPE_QUESTION_YESNO:
      return question.response === question.responseuser;
    case TYPE_QUESTION_OPENCHOICE:
      return question.correction === undefined ? null : !question.correction;
    case TYPE_QUESTION_MCHOICES:
      return Object.values(question.choices ?? {}).every(
        choice => (choice.is_right ?? 0) === (choice.is_rightuser ?? 0),
      );
    case TYPE_QUESTION_IMAGEHOTSPOT: {
      const { answerTally } = parseHotSpotResponse(question);
      return Boolean(answerTally) && hasNoMistake(answerTally);
    }
    default:
      return null;
  }
};
