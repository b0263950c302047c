import { isDeepStrictEqual } from 'node:util';
import { type Fields, text, texts } from '../../http/fields';
import { malformed } from '../../http/refusal';
import type { Question, QuestionOptions } from './types';

const creditOf = (tally: number[]) => Number(!tally.includes(0));

/** Moves the first item to the end, so that nothing is offered beside its match. */
const rotate = <Item>(items: Item[]) => [...items.slice(1), ...items.slice(0, 1)];

/** The `response` field, which holds a list of lists as JSON. */
const readLists = (posted: Fields): unknown[][] => {
  const json = text(posted, 'response');
  let lists: unknown;
  try {
    lists = JSON.parse(json);
  } catch {
    throw malformed('Field "response" is not JSON');
  }
  if (!Array.isArray(lists) || !lists.every(Array.isArray))
    throw malformed('Field "response" must be a list of lists');
  return lists;
};

type Card = { text: string; img?: string };

const toCard = (card: Card | string) => (typeof card === 'string' ? { text: card } : card);

export const pairs = (
  question: string,
  key: [left: Card | string, right: string][],
  options: QuestionOptions = {},
): Question => {
  const top = key.map(([left]) => toCard(left));
  const matches = key.map(([, right]) => toCard(right));
  const originalResponse = top.map((left, index) => [left, matches[index]]);
  return {
    type: 'dragndrop',
    text: question,
    fields: { response: { top, bottom: rotate(matches) } },
    sampleAnswer: { response: JSON.stringify(originalResponse) },
    ...options,
    mark(posted) {
      const userAnswers = readLists(posted);
      const lefts = userAnswers.map(([left]) => left);
      if (lefts.map(left => Object(left).text).join() !== top.map(left => left.text).join())
        throw malformed('The pairs must list every left card, in order');
      const used = userAnswers.flatMap(pair =>
        pair.slice(1).map(right => matches.findIndex(match => isDeepStrictEqual(match, right))),
      );
      if (used.includes(-1) || new Set(used).size < used.length)
        throw malformed('A right card is unknown or used twice');
      const answerTally = userAnswers.map(([, right], index) =>
        Number(isDeepStrictEqual(right, matches[index])),
      );
      return { credit: creditOf(answerTally), fields: { originalResponse, userAnswers, answerTally } };
    },
  };
};

const BLANK = /\[[^\]]*\]/g;

const parseBlanks = (sentence: string) => ({
  questionBits: sentence.split(BLANK),
  blanks: (sentence.match(BLANK) ?? []).map(blank => blank.slice(1, -1)),
});

const readBlanks = (posted: Fields, count: number) => {
  const answers = texts(posted, 'answersArr');
  if (answers.length !== count) throw malformed(`Field "answersArr" must have ${count} entries`);
  return answers;
};

/** A blank is written "[answer/other accepted answer]". */
export const fillBlanks = (
  question: string,
  sentence: string,
  { tips = [], ...options }: QuestionOptions & { tips?: string[] } = {},
): Question => {
  const { questionBits, blanks } = parseBlanks(sentence);
  const correctAnswers = blanks.map(blank => blank.split('/'));
  return {
    type: 'fillintheblanks',
    text: question,
    fields: { questionBits, questionTips: blanks.map((_, index) => tips[index] ?? '') },
    sampleAnswer: { answersArr: correctAnswers.map(([first = '']) => first) },
    ...options,
    mark(posted) {
      const answersArr = readBlanks(posted, blanks.length);
      const answerTally = answersArr.map((answer, index) =>
        Number(correctAnswers[index]?.includes(answer.trim().toLowerCase())),
      );
      return { credit: creditOf(answerTally), fields: { answersArr, answerTally, correctAnswers } };
    },
  };
};

/** A blank is written "[word]". `spare` words are distractors. */
export const dragWords = (
  question: string,
  sentence: string,
  { spare = [], ...options }: QuestionOptions & { spare?: string[] } = {},
): Question => {
  const { questionBits, blanks: correctAnswers } = parseBlanks(sentence);
  const questionTags = rotate([...correctAnswers, ...spare]);
  return {
    type: 'dragthewords',
    text: question,
    fields: { questionBits, questionTags },
    sampleAnswer: { answersArr: correctAnswers },
    ...options,
    mark(posted) {
      const answersArr = readBlanks(posted, correctAnswers.length);
      const stranger = answersArr.find(word => word && !questionTags.includes(word));
      if (stranger) throw malformed(`"${stranger}" is not one of the offered words`);
      const answerTally = answersArr.map((word, index) => Number(word === correctAnswers[index]));
      return { credit: creditOf(answerTally), fields: { answersArr, answerTally, correctAnswers } };
    },
  };
};

/** In fractions of the image. */
type Zone = [left: number, top: number, right: number, bottom: number];

const isFraction = (value: unknown): value is number => typeof value === 'number' && value >= 0 && value <= 1;

const readPoint = ([x, y, ...rest]: unknown[]) => {
  if (!isFraction(x) || !isFraction(y) || rest.length > 0) throw malformed('A marker must be two fractions');
  return [x, y] as const;
};

export const hotspots = (
  question: string,
  image: string,
  zones: Zone[],
  options: QuestionOptions = {},
): Question => ({
  type: 'imagehotspot',
  text: question,
  fields: { questionImage: image, answerNumber: zones.length },
  sampleAnswer: { response: JSON.stringify(zones.map(([x1, y1, x2, y2]) => [(x1 + x2) / 2, (y1 + y2) / 2])) },
  ...options,
  mark(posted) {
    const answersArr = readLists(posted).map(readPoint);
    if (answersArr.length > zones.length) throw malformed(`At most ${zones.length} markers may be placed`);
    const hits = answersArr.map(([x, y]) =>
      zones.findIndex(([x1, y1, x2, y2]) => x >= x1 && x <= x2 && y >= y1 && y <= y2),
    );
    // A zone counts once, and a marker that was not placed counts as a miss.
    const answerTally = zones.map((_, index) => {
      const zone = hits[index] ?? -1;
      return Number(zone !== -1 && hits.indexOf(zone) === index);
    });
    const responseObject = JSON.stringify({ answersArr, correctAnswers: zones, answerTally });
    return { credit: creditOf(answerTally), fields: { responseObject } };
  },
});
