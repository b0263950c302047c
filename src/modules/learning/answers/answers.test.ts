import { storeRestored } from '#/core/store/persistence';

import * as learning from '..';
import type { AnswerValue, DragWordsEntry, QuizQuestion, SupportedQuestion } from '..';
import { stateAfter } from '../../../../tests/unit/stateAfter';
import { isAnswerRight, isQuestionAnswered } from './answerHelpers';
import { formatQuestion } from './formatters';

const { buildInitialAnswers, storeAnswer } = learning;

const STEP = 9;
const ids = { questionId: 1, questionanswerId: 1, idStep: STEP };
type Fields = SupportedQuestion extends infer Q
  ? Q extends object
    ? Omit<Q, keyof typeof ids>
    : never
  : never;

const stepWith = (...fields: Fields[]) => {
  const questions = fields.map((question, index) => ({ ...ids, ...question, questionanswerId: index + 1 }));
  const content = learning.formatStepContent('quiz', { questions });
  return [
    learning.storeStep(STEP, learning.formatNav({}), content),
    learning.storeInitialAnswers(STEP, buildInitialAnswers(questions)),
  ];
};

const entries = (...words: string[]) =>
  words.map((data, index): DragWordsEntry => ({ data, index, type: data ? 'tags' : 'answer' }));

const [a, b, x, y] = [{ text: 'a' }, { text: 'b' }, { text: 'x' }, { text: 'y' }];
const pairs: Fields = { questionType: 'dragndrop', response: { top: [a, b], bottom: [x, y] } };
const choices: Fields = {
  questionType: 'multiplechoice',
  choices: { 12: { choiceId: 12 }, 13: { choiceId: 13 } },
};
const poll: Fields = { questionType: 'survey', choices: choices.choices };
const blanks: Fields = { questionType: 'fillintheblanks', questionBits: ['', '', ''] };
const words = (...questionTags: string[]): Fields => ({
  questionType: 'dragthewords',
  questionBits: ['', '', ''],
  questionTags,
});

describe('answering', () => {
  it.each<[string, Fields, AnswerValue, boolean, object]>([
    ['yes or no', { questionType: 'yesno' }, 'no', true, { response: 'no' }],
    ['a poll', { questionType: 'survey' }, 4, true, { choice: 4 }],
    ['a rating', { questionType: 'evaluation' }, 7, true, { choice: 7 }],
    ['a text', { questionType: 'openchoice' }, 'Hi', true, { response: 'Hi' }],
    [
      'an open pair',
      pairs,
      { left_list: [a, b], right_list: [y, null] },
      false,
      { response: JSON.stringify([[a, y], [b]]) },
    ],
    [
      'a tick',
      choices,
      { 12: true, 13: false },
      true,
      {
        choices: [
          { id: '12', is_right: 'true' },
          { id: '13', is_right: 'false' },
        ],
      },
    ],
    ['a blank of spaces', blanks, { 1: ' ', 0: 'a' }, false, { answersArr: ['a', ' '] }],
    [
      'as many words as blanks',
      words('a', 'b'),
      entries('b', 'a', '', '', ''),
      true,
      { answersArr: ['b', 'a'] },
    ],
    ['fewer words', words('a'), entries('a', '', '', ''), true, { answersArr: ['a'] }],
    [
      'spare words',
      words('a', 'b', 'c', 'd'),
      entries('d', 'a', '', '', 'b', 'c', ''),
      true,
      { answersArr: ['d', 'a'] },
    ],
    [
      'spare words and a gap',
      words('a', 'b', 'c'),
      entries('', 'a', '', '', 'b', 'c'),
      false,
      { answersArr: ['', 'a'] },
    ],
    [
      'a marker',
      { questionType: 'imagehotspot', answerNumber: 1 },
      [{ x: 0.5, y: 1 }],
      true,
      { response: '[[0.5,1]]' },
    ],
  ])('counts and posts %s', (_, question, value, isAnswered, posted) => {
    const progress = learning.nbAnsweredQuestionsGenerator();
    expect(progress(stateAfter(...stepWith(question)), { stepId: STEP })).toEqual({
      nbAnswered: 0,
      nbQuestions: 1,
    });

    const state = stateAfter(...stepWith(question), storeAnswer(STEP, 1, value));
    expect(progress(state, { stepId: STEP }).nbAnswered).toBe(Number(isAnswered));
    expect(learning.formattedAnswersSelector(state, STEP)).toEqual([
      { id: 1, type: question.questionType, ...posted },
    ]);
  });

  it.each([
    ['a document', { boxId: '8' }, { docanswer: '8' }],
    ['a zip archive', { fileId: 9 }, { customdocanswer: 9 }],
  ])('counts an attachment only once it is uploaded, and posts the id of %s', (_, attached, posted) => {
    const question: QuizQuestion = { ...ids, questionType: 'openchoice' };
    expect(isQuestionAnswered(question, { value: '', video: { isLoading: true } })).toBe(false);
    expect(isQuestionAnswered(question, { value: '', video: { fileId: 3 } })).toBe(true);

    const state = stateAfter(
      ...stepWith(question),
      learning.saveAttachment(STEP, 1, 'video', { fileId: 3 }),
      learning.saveAttachment(STEP, 1, 'document', attached),
      learning.clearAttachment(STEP, 1, 'video'),
    );
    expect(learning.formattedAnswersSelector(state, STEP)).toEqual([
      { id: 1, type: 'openchoice', response: '', ...posted },
    ]);
  });

  it('reports the first mandatory question that is unanswered and can be answered', () => {
    const questions: Fields[] = [
      { questionType: 'imagehotspot', answerNumber: 1 },
      { questionType: 'multiplechoice', choices: {} },
      { questionType: 'dragndrop', response: { top: [a, b], bottom: [x] } },
      { questionType: 'yesno' },
    ];
    const step = stepWith(...questions.map(question => ({ ...question, questionanswerMandatory: 1 })));
    const select = learning.firstUnansweredMandatoryQuestionIndexSelector;
    expect(select(stateAfter(...step), { stepId: STEP })).toBe(3);
    expect(select(stateAfter(...step, storeAnswer(STEP, 4, 'yes')), { stepId: STEP })).toBeUndefined();
  });
});

describe('answers of an unfinished attempt', () => {
  const thirdChoice = { choices: { ...choices.choices, 14: { choiceId: 14 } } };

  it.each<[string, Fields, AnswerValue, object, boolean]>([
    ['fit the same pairs', pairs, { left_list: [a, b], right_list: [y, null] }, {}, true],
    [
      'do not fit other pairs',
      pairs,
      { left_list: [a, b], right_list: [y, x] },
      { response: { top: [b] } },
      false,
    ],
    [
      'do not fit a right card that is gone',
      pairs,
      { left_list: [a, b], right_list: [y, x] },
      { response: { top: [a, b], bottom: [x, { text: 'z' }] } },
      false,
    ],
    ['fit the same poll', poll, 13, {}, true],
    ['do not fit a poll without the choice', poll, 13, { choices: { 12: { choiceId: 12 } } }, false],
    ['fit the same choices', choices, { 12: true, 13: false }, {}, true],
    ['do not fit a new choice', choices, { 12: true, 13: false }, thirdChoice, false],
    [
      'fit the same words in another order',
      words('a', 'b'),
      entries('b', '', '', 'a', ''),
      words('b', 'a'),
      true,
    ],
    ['do not fit other words', words('a', 'b'), entries('b', '', '', 'a', ''), words('b', 'c'), false],
    ['do not fit another kind of question', { questionType: 'yesno' }, 'yes', blanks, false],
  ])('%s', (_case, question, value, edit, isComplete) => {
    const state = stateAfter(
      ...stepWith(question),
      storeAnswer(STEP, 1, value),
      stepWith({ ...question, ...edit } as Fields)[0]!,
    );
    expect(learning.areAnswersCurrentSelector(state, STEP)).toBe(isComplete);
  });

  describe('to pairs with pictures', () => {
    const card = (text: string, img: string) => ({ text, img: `https://example.com/${img}` });
    const board = (...[top, bottom]: [string[], string[]]): Fields => ({
      questionType: 'dragndrop',
      response: { top: top.map(img => card('', img)), bottom: bottom.map(img => card('b', img)) },
    });
    const stored = board(['1.png?s=1', '2.png?s=1'], ['3.png?s=1', '4.png?s=1']);
    const value = {
      left_list: [card('', '1.png?s=1'), card('', '2.png?s=1')],
      right_list: [card('b', '4.png?s=1'), null],
    };

    it.each([
      [
        'fit those that were signed anew, and are posted with the new addresses',
        board(['1.png?s=2', '2.png?s=2'], ['3.png?s=2', '4.png?s=2']),
        [[card('', '1.png?s=2'), card('b', '4.png?s=2')], [card('', '2.png?s=2')]],
      ],
      [
        'are not mixed up if only the query tells the pictures apart',
        board(['1.png?s=1', '2.png?s=1'], ['4.png?s=0', '4.png?s=1']),
        [[card('', '1.png?s=1'), card('b', '4.png?s=1')], [card('', '2.png?s=1')]],
      ],
      [
        'do not fit if two pictures could be meant',
        board(['1.png?s=1', '2.png?s=1'], ['4.png?s=2', '4.png?s=3']),
        undefined,
      ],
      ['do not fit other pictures', board(['1.png', '5.png'], ['3.png', '4.png']), undefined],
    ])('%s', (_case, question, posted) => {
      const state = stateAfter(...stepWith(stored), storeAnswer(STEP, 1, value), stepWith(question)[0]!);
      expect(learning.areAnswersCurrentSelector(state, STEP)).toBe(Boolean(posted));
      const [answer] = learning.formattedAnswersSelector(state, STEP);
      if (posted) expect(JSON.parse(Object(answer).response)).toEqual(posted);
    });
  });

  it('keep only recordings of the files that a restart kept from being uploaded', () => {
    const uploaded = { name: 'card.pdf', boxId: '8' };
    const uri = 'file:///recording.mp4';
    const state = stateAfter(
      learning.saveAttachment(STEP, 1, 'video', { isLoading: true }),
      learning.saveAttachment(STEP, 1, 'document', uploaded),
      learning.saveAttachment(STEP, 2, 'video', { uri, isLoading: true }),
      storeRestored({}),
    );
    expect(learning.answerSelector(state, STEP, 1)).toEqual({ document: uploaded });
    expect(learning.answerSelector(state, STEP, 2)).toEqual({ video: { uri } });
  });
});

describe('the correction', () => {
  it.each<[Fields, boolean | null]>([
    [{ questionType: 'openchoice' }, null],
    [{ questionType: 'openchoice', correction: null }, true],
    [{ questionType: 'openchoice', correction: '<p>No</p>' }, false],
    [{ questionType: 'yesno', response: 'yes', responseuser: 'no' }, false],
    [
      { questionType: 'multiplechoice', choices: { 1: { choiceId: 1, is_right: 1, is_rightuser: 0 } } },
      false,
    ],
    [{ questionType: 'fillintheblanks', answerTally: [1, 0] }, false],
    [{ questionType: 'imagehotspot', responseObject: '{"answerTally":[1]}' }, true],
    [{ questionType: 'imagehotspot', responseObject: '{"answerTally":{"1":1,"2":0}}' }, false],
    [{ questionType: 'imagehotspot', responseObject: '{broken' }, false],
    [{ questionType: 'survey' }, null],
  ])('judges %j as %s', (question, verdict) => {
    expect(isAnswerRight({ ...ids, ...question })).toBe(verdict);
  });

  it('keeps each answer at its blank if the server left some out', () => {
    const format = (answersArr: Record<string, string>) =>
      formatQuestion({
        ...ids,
        questionType: 'fillintheblanks',
        questionBits: ['', '', ''],
        answersArr,
        answerTally: { 1: 1 },
      });
    expect(format({ 1: '45' })).toMatchObject({ answersArr: ['', '45'], answerTally: [0, 1] });
    expect(format({ 1: 'wind', 2: '45' })).toMatchObject({ answersArr: ['wind', '45'] });
  });

  const state = stateAfter();

  it('averages ratings to one decimal', () => {
    const content = { ...ids, questionType: 'evaluation', count: 4, eval10: 1, eval5: 3 } as const;
    const { average, distribution } = learning.ratingResultsGenerator()(state, { content });
    expect([average, distribution[0], distribution[5]?.percent]).toEqual([
      6.3,
      { key: 10, number: 1, percent: 25 },
      75,
    ]);
  });

  it('turns the right areas of a hotspot into corners and sizes', () => {
    const responseObject = JSON.stringify({
      answersArr: [[0.5, 0.5]],
      correctAnswers: [[0.25, 0.5, 0.75, 1]],
    });
    const content = { ...ids, questionType: 'imagehotspot', responseObject } as const;
    expect(learning.imageHotSpotMarkersGenerator()(state, { content, stepState: 'orvanta' })).toEqual({
      markers: [{ x: 0.25, y: 0.5 }],
      correctAreasSizes: [{ width: 0.5, height: 0.5 }],
      userAnswersMarkers: [{ x: 0.5, y: 0.5 }],
    });
  });

  it('shows a recorded answer in exams only', () => {
    const content = { ...ids, questionType: 'openchoice', videolink: 'a.MP3', mark: '15' } as const;
    const answer = learning.openQAnswerGenerator();
    expect(answer(state, { content, type: 'exam' })).toEqual({ audio: 'a.MP3' });
    expect(Object.keys(answer(state, { content, type: 'quiz' }))).toEqual(['text']);
    expect(learning.openQCorrectionGenerator()(state, { content, type: 'exam' })).toEqual({
      pending: true,
      mark: '15/20',
    });
    const unmarked = { ...content, mark: false } as const;
    expect(
      learning.openQCorrectionGenerator()(state, { content: unmarked, type: 'exam' })?.mark,
    ).toBeUndefined();
  });
});
