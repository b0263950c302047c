import type { ServerList } from '#/core/api/values';

import type { Id, Loose, Switch } from '../types';

/** One entry per pair, blank or marker: 1 when it is right, 0 when it is wrong. */
export type AnswerTally = number[];

type QuestionBase = {
  questionId: number;
  /** The id of the question within its step, and the key of the learner's answer. */
  questionanswerId: number;
  idStep: number;
} & Loose<{
  /** HTML. */
  question: string;
  /** HTML, shown with the correction. */
  explication: string;
  questionanswerMandatory: Switch;
  position: number;
  /** The learner's corrected answer is wrong. */
  error: boolean;
  /** Added by the formatter. Null when the question is neither right nor wrong. */
  isAnswerRight: boolean;
}>;

type Question<Type extends string, Fields> = QuestionBase & { questionType: Type } & Loose<Fields>;

export type DDropItem = Loose<{ text: string; img: string }>;
export type DDropPair = [left?: DDropItem | null, right?: DDropItem | null];

export type DDropContent = Question<
  'dragndrop',
  {
    /** `top` holds the left items, `bottom` the right ones. */
    response: Loose<{ top: DDropItem[]; bottom: DDropItem[] }>;
    /** The right pairs. */
    originalResponse: DDropPair[];
    userAnswers: DDropPair[];
    answerTally: AnswerTally;
  }
>;

type YesNoContent = Question<'yesno', { response: string; responseuser: string }>;

export type OpenQContent = Question<
  'openchoice',
  {
    responseuser: string;
    /** A recorded video or audio file. */
    videolink: string;
    /** The id of a document in the document service. */
    docanswer: string;
    /** The id of a file in the file store, found at `fileurl`. */
    customdocanswer: Id;
    fileurl: string;
    /** The trainer's correction as HTML. The field is missing until the answer has been corrected. */
    correction: string;
    /** Out of 20. */
    mark: string | false;
    commentary: string;
  }
>;

type MChoicesChoice = { choiceId: Id } & Loose<{
  choice: string;
  is_right: number;
  is_rightuser: number;
}>;

export type MChoicesContent = Question<
  'multiplechoice',
  { choices: Record<Id, MChoicesChoice>; multiplechoices: Switch }
>;

type PollChoice = { choiceId: Id } & Loose<{ choice: string; count: number }>;

export type PollContent = Question<
  'survey',
  { choices: PollChoice[] | Record<Id, PollChoice>; count: number }
>;

export type Rating = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10;

export type RatingContent = Question<'evaluation', { count: number } & Record<`eval${Rating}`, number>>;

/** A blank lies between each two consecutive `questionBits`. */
type BlanksFields = { questionBits: string[]; answersArr: string[]; answerTally: AnswerTally };

export type FillBlanksContent = Question<
  'fillintheblanks',
  BlanksFields & { questionTips: string[]; correctAnswers: (ServerList<string> | string)[] }
>;

export type DragWordsContent = Question<
  'dragthewords',
  BlanksFields & { questionTags: string[]; correctAnswers: string[] }
>;

export type ImageHotSpotContent = Question<
  'imagehotspot',
  {
    questionImage: string;
    /** How many markers to place. */
    answerNumber: number;
    /** JSON of a `HotSpotResponse`. */
    responseObject: string;
  }
>;

/** Coordinates are fractions of the image's width and height. */
export type HotSpotResponse = Loose<{
  answersArr: [x: number, y: number][];
  correctAnswers: [x1: number, y1: number, x2: number, y2: number][];
  answerTally: AnswerTally;
}>;

export type SupportedQuestion =
  | DDropContent
  | YesNoContent
  | OpenQContent
  | MChoicesContent
  | PollContent
  | RatingContent
  | FillBlanksContent
  | DragWordsContent
  | ImageHotSpotContent;

/** "other" stands for any type that the app doesn't know: typed `string`, the union would not narrow. */
type UnsupportedQuestion = QuestionBase & { questionType?: 'other' | null };

export type QuizQuestion = SupportedQuestion | UnsupportedQuestion;

type WithServerLists<Fields> = {
  [Name in keyof Fields]: NonNullable<Fields[Name]> extends readonly (infer Item)[]
    ? ServerList<Item>
    : Fields[Name];
};

/** A question as the server sends it. */
export type QuestionResponse = WithServerLists<QuizQuestion>;

export type QuestionType = SupportedQuestion['questionType'];
