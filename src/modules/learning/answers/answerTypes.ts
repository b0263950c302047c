import type { ById, Id } from '../types';
import type { DDropItem, QuizQuestion } from './questionTypes';

export type DDropValue = { left_list: DDropItem[]; right_list: (DDropItem | null)[] };

/**
 * The list starts with one slot per piece of text, followed by the word bank. A word has the type "tags"
 * wherever it is; an empty place has the type "answer".
 */
export type DragWordsEntry = { data: string; type: 'answer' | 'tags'; index: number };

/** In fractions of the image's width and height. */
export type HotSpotMarker = { x: number; y: number };

export type AnswerValues = {
  dragndrop: DDropValue;
  yesno: 'yes' | 'no' | '';
  openchoice: string;
  /** Whether each choice id is ticked. */
  multiplechoice: Record<Id, boolean>;
  /** The chosen choice id, or an empty string. */
  survey: Id;
  /** The number of stars, or 0. */
  evaluation: number;
  /** The text of each blank, by index. */
  fillintheblanks: Record<number, string>;
  dragthewords: DragWordsEntry[];
  imagehotspot: HotSpotMarker[];
};

export type AnswerValue = AnswerValues[keyof AnswerValues];

export type ExamAttachment = {
  /** True while the file is being picked and uploaded. */
  isLoading?: boolean;
  uri?: string;
  name?: string;
  /** In the file store: videos and zip files. */
  fileId?: Id;
  /** In the document service: every other document. */
  boxId?: Id;
};

export type QuizAnswer<Value = AnswerValue> = {
  type?: QuizQuestion['questionType'];
  value?: Value;
  video?: ExamAttachment;
  document?: ExamAttachment;
};

/** By `questionanswerId`. */
export type StepAnswers = ById<QuizAnswer>;
