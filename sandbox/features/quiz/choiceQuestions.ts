import { oneOf, records, text } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { sum } from '../../numbers';
import type { Question, QuestionOptions } from './types';

const choiceId = (index: number) => index + 1;

const byChoiceId = (labels: string[], extra: (index: number) => object = () => ({})) =>
  Object.fromEntries(
    labels.map((choice, index) => [choiceId(index), { choiceId: choiceId(index), choice, ...extra(index) }]),
  );

const countOf = (votes: string[], value: number) => votes.filter(vote => vote === String(value)).length;

export const yesNo = (statement: string, isTrue: boolean, options: QuestionOptions = {}): Question => {
  const response = isTrue ? 'yes' : 'no';
  return {
    type: 'yesno',
    text: statement,
    fields: {},
    sampleAnswer: { response },
    ...options,
    mark(posted) {
      const responseuser = oneOf(posted, 'response', ['yes', 'no', '']);
      return { credit: Number(responseuser === response), fields: { response, responseuser } };
    },
  };
};

/** `key` tells for each label whether it is right. Several right choices allow several ticks. */
export const choices = (
  question: string,
  key: Record<string, boolean>,
  options: QuestionOptions = {},
): Question => {
  const labels = Object.keys(key);
  const rights = Object.values(key);
  const allowsSeveral = rights.filter(Boolean).length > 1;
  const ids = labels.map((_, index) => String(choiceId(index)));
  return {
    type: 'multiplechoice',
    text: question,
    fields: { choices: byChoiceId(labels), multiplechoices: Number(allowsSeveral) },
    sampleAnswer: { choices: ids.map((id, index) => ({ id, is_right: String(rights[index]) })) },
    ...options,
    mark(posted) {
      const rows = records(posted, 'choices');
      if (rows.map(row => text(row, 'id')).join() !== ids.join())
        throw malformed(`The choices must be ${ids.join(', ')}`);
      const ticks = rows.map(row => oneOf(row, 'is_right', ['true', 'false']) === 'true');
      if (!allowsSeveral && ticks.filter(Boolean).length > 1)
        throw malformed('Only one choice may be ticked');
      const marks = (index: number) => ({
        is_right: Number(rights[index]),
        is_rightuser: Number(ticks[index]),
      });
      return {
        credit: Number(ticks.every((tick, index) => tick === rights[index])),
        fields: { choices: byChoiceId(labels, marks) },
      };
    },
  };
};

/** `earlierVotes` holds the votes of other respondents for each label. */
export const poll = (
  question: string,
  earlierVotes: Record<string, number>,
  options: QuestionOptions = {},
): Question => {
  const labels = Object.keys(earlierVotes);
  const allowed = ['', ...labels.map((_, index) => String(choiceId(index)))];
  return {
    type: 'survey',
    text: question,
    fields: { choices: byChoiceId(labels) },
    sampleAnswer: { choice: '1' },
    ...options,
    mark: posted => ({ credit: null, fields: {}, vote: oneOf(posted, 'choice', allowed) }),
    summarize(votes) {
      const counts = Object.values(earlierVotes).map(
        (count, index) => count + countOf(votes, choiceId(index)),
      );
      return { count: sum(counts), choices: byChoiceId(labels, index => ({ count: counts[index] })) };
    },
  };
};

const RATINGS = Array.from({ length: 11 }, (_, stars) => String(stars));
/** From one star to ten. */
const EARLIER_RATINGS = [0, 0, 1, 1, 2, 4, 9, 12, 7, 5];

export const rating = (question: string, options: QuestionOptions = {}): Question => ({
  type: 'evaluation',
  text: question,
  fields: {},
  sampleAnswer: { choice: '9' },
  ...options,
  mark: posted => ({ credit: null, fields: {}, vote: oneOf(posted, 'choice', RATINGS) }),
  summarize(votes) {
    const counts = EARLIER_RATINGS.map((count, index) => count + countOf(votes, index + 1));
    return {
      count: sum(counts),
      ...Object.fromEntries(counts.map((count, index) => [`eval${index + 1}`, count])),
    };
  },
});
