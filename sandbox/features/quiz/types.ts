import type { Learner } from '../../data/learners';
import type { Fields } from '../../http/fields';
import type { State } from '../../state';

export interface MarkingContext {
  state: State;
  learner: Learner;
  isExam: boolean;
}

export interface MarkedAnswer {
  /** From 0 to 1. Null for an opinion; "pending" until a trainer has marked it. */
  credit: number | null | 'pending';
  /** Added to the question when it is served with its correction. */
  fields: object;
  /** The chosen poll choice or rating. */
  vote?: string;
}

export interface QuestionOptions {
  explanation?: string;
  isMandatory?: boolean;
  /** What the sample learners posted, where it is not the right answer. */
  sampleAnswer?: Fields;
}

export interface Question extends QuestionOptions {
  type: string;
  text: string;
  /** The fields sent before grading. They never reveal the answer. */
  fields: object;
  sampleAnswer: Fields;
  /** Grades a posted answer against the key. Refuses a malformed one. */
  mark(posted: Fields, context: MarkingContext): MarkedAnswer;
  /** The statistics of all respondents. */
  summarize?(votes: string[]): object;
}

export interface Questionnaire {
  questions: Question[];
  minutes?: number;
  maxAttempts?: number;
  minimumScore?: number;
  hidesCorrection?: boolean;
  /** A random quiz asks each learner this many of its questions. */
  draws?: number;
}
