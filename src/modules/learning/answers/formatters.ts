import { allValuesOf, type ServerList, toArray } from '#/core/api/values';
import { isRecord } from '#/core/records';

import { getAnswerValue, getBlanksToFill } from './answerHelpers';
import type { AnswerValues, QuizAnswer } from './answerTypes';
import type { DDropPair, QuestionResponse, QuestionType, QuizQuestion } from './questionTypes';

const toPairs = (pairs: ServerList<DDropPair> | undefined) =>
  toArray(pairs)?.map((pair): DDropPair => {
    const [left, right] = allValuesOf(pair);
    return [left, right];
  });

/**
 * Reads a list with one entry per blank. An object that has lost an entry keeps the others at their blanks. If a key
 * goes past the last blank, the keys don't count from 0, and only their order is used.
 */
const toBlankEntries = <Item>(
  list: ServerList<Item> | undefined,
  bits: ServerList<string> | undefined,
  missing: Item,
) => {
  const blanks = allValuesOf(bits).length - 1;
  if (!isRecord(list) || Object.keys(list).some(key => Number(key) >= blanks)) return toArray(list);
  return Array.from({ length: blanks }, (_, blank) => list[blank] ?? missing);
};

/** Turns the question's lists into arrays. */
export const formatQuestion = (question: QuestionResponse): QuizQuestion => {
  switch (question.questionType) {
    case 'dragndrop':
      return {
        ...question,
        response: question.response && {
          top: toArray(question.response.top),
          bottom: toArray(question.response.bottom),
        },
        originalResponse: toPairs(question.originalResponse),
        userAnswers: toPairs(question.userAnswers),
        answerTally: toArray(question.answerTally),
      };
    case 'fillintheblanks':
      return {
        ...question,
        questionBits: toArray(question.questionBits),
        questionTips: toBlankEntries(question.questionTips, question.questionBits, ''),
        answersArr: toBlankEntries(question.answersArr, question.questionBits, ''),
        correctAnswers: toBlankEntries(question.correctAnswers, question.questionBits, ''),
        answerTally: toBlankEntries(question.answerTally, question.questionBits, 0),
      };
    case 'dragthewords':
      return {
        ...question,
        questionBits: toArray(question.questionBits),
        questionTags: toArray(question.questionTags),
        answersArr: toBlankEntries(question.answersArr, question.questionBits, ''),
        correctAnswers: toBlankEntries(question.correctAnswers, question.questionBits, ''),
        answerTally: toBlankEntries(question.answerTally, question.questionBits, 0),
      };
    default:
      return question;
  }
};

type Answer<Type extends QuestionType> = QuizAnswer<AnswerValues[Type]>;

const formatRWrongAnswers = ({ value = '' }: Answer<'yesno'>) => ({ response: value });

const formatDDropAnswers = ({ value }: Answer<'dragndrop'>) => {
  const pairs = value?.left_list.map((left, index) => {
    const right = value.right_list[index];
    return right ? [left, right] : [left];
  });
  return { response: JSON.stringify(pairs ?? []) };
};

const formatOpenQAnswers = ({ value = '', video, document: attached }: Answer<'openchoice'>) => ({
  response: value,
  ...(attached?.boxId ? { docanswer: attached.boxId } : {}),
  ...(attached?.fileId ? { customdocanswer: attached.fileId } : {}),
  ...(video?.fileId ? { videoanswer: video.fileId } : {}),
});

const formatMChoicesAnswers = ({ value = {} }: Answer<'multiplechoice'>) => ({
  choices: Object.entries(value).map(([id, isTicked]) => ({ id, is_right: String(isTicked) })),
});

const formatPollAnswers = ({ value = '' }: Answer<'survey'>) => ({ choice: value });

const formatRatingAnswers = ({ value = 0 }: Answer<'evaluation'>) => ({ choice: value });

// Integer keys are listed in ascending order.
const formatFillBlanksAnswers = ({ value = {} }: Answer<'fillintheblanks'>) => ({
  answersArr: Object.values(value),
});

const formatDragWordsAnswers = ({ value = [] }: Answer<'dragthewords'>) => ({
  answersArr: getBlanksToFill(value).map(({ data }) => data),
});

const formatImageHotSpotAnswers = ({ value }: Answer<'imagehotspot'>) => ({
  response: value ? JSON.stringify(value.map(({ x, y }) => [x, y])) : '',
});

const formattersList: { [Type in QuestionType]: (answer: Answer<Type>) => object } = {
  yesno: formatRWrongAnswers,
  dragndrop: formatDDropAnswers,
  openchoice: formatOpenQAnswers,
  multiplechoice: formatMChoicesAnswers,
  survey: formatPollAnswers,
  evaluation: formatRatingAnswers,
  fillintheblanks: formatFillBlanksAnswers,
  dragthewords: formatDragWordsAnswers,
  imagehotspot: formatImageHotSpotAnswers,
};

const isSupported = (question: QuizQuestion): question is QuizQuestion & { questionType: QuestionType } =>
  Object.hasOwn(formattersList, question.questionType ?? '');

const formatFields = <Type extends QuestionType>(question: { questionType: Type }, answer: QuizAnswer) =>
  formattersList[question.questionType]({ ...answer, value: getAnswerValue(question, answer) });

/** Followed by the fields of the question's type. */
export type PostedAnswer = { id: number; type: QuestionType };

export const formatPostedAnswer = (question: QuizQuestion, answer: QuizAnswer): PostedAnswer | undefined =>
  isSupported(question)
    ? { id: question.questionanswerId, type: question.questionType, ...formatFields(question, answer) }
    : undefined;
