import type { RATINGS } from './constants';

type RatingFigures = Partial<Record<`${'eval' | 'percent'}${(typeof RATINGS)[number]}`, number | null>>;

type EvaluationChoice = {
  id: number | string;
  answer: string;
  count?: number | null;
  percent?: number | null;
};

export type EvaluationQuestion = RatingFigures & {
  id: number;
  type: string;
  /** HTML. */
  question?: string | null;
  isMandatory?: boolean | number | null;
  /** The learner's own text, for an open question. */
  userAnswer?: string | null;
  /** The number of respondents. */
  count?: number | null;
  average?: number | null;
  /** The choices of a poll. */
  answers?: EvaluationChoice[] | null;
};

/** A rating, the id of a choice or a trimmed text. */
export type EvaluationAnswer = number | string;

/** An evaluation's fields in the pending list. */
export type PendingEvaluation = {
  /** In the backend's date format. */
  date: string;
  name: string;
  trainingName: string;
  /** Asked at the end of the training, or some time later. */
  type: 'hot' | 'cold';
};

/** One that was opened from a push notification may never have been in the pending list. */
export type TrainingEvaluation = Partial<PendingEvaluation> & {
  questions?: EvaluationQuestion[];
  /** The learner has answered. */
  isCorrected?: boolean;
  /** The learner has sent answers, which the server may not have. */
  isUnconfirmed?: boolean;
  /** When the questions were fetched. */
  lastFetchDate?: number;
};
