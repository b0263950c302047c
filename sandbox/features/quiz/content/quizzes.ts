import { picture } from '../../learning/curriculum/builders';
import { choices, yesNo } from '../choiceQuestions';
import { dragWords, fillBlanks, pairs } from '../placingQuestions';
import type { Questionnaire } from '../types';

export const generalQuiz: Questionnaire = {
  questions: [
    yesNo('Ask what a customer plans to do before you show them anything.', true),
    choices('You do not know the answer to a question. What do you do?', {
      'Make a good guess': false,
      'Say so, and find out': true,
    }),
  ],
};

export const quizzes: Record<number, Questionnaire> = {
  10105: {
    minimumScore: 60,
    questions: [
      choices(
        `When is the best time to measure feet for these? <img src="${picture('fitting-a-boot')}" alt="Leather boots">`,
        { 'First thing in the morning': false, 'In the afternoon': true, 'It makes no difference': false },
        { explanation: 'Feet swell during the day, as they do on a walk.' },
      ),
      yesNo('When two feet differ in size, fit the smaller one.', false, {
        explanation: 'Fit the larger foot, and take up the room in the other boot with an insole.',
      }),
      dragWords(
        'What do you check on the ramp?',
        'Going up, the [heel] must not lift. Coming down, the [toes] must not touch the front.',
      ),
    ],
  },
  10203: {
    minimumScore: 50,
    questions: [
      choices('Which question tells you more?', {
        'Can I help you?': false,
        'What are you planning to do?': true,
      }),
      choices('The customer hesitates. What do you ask?', {
        'What has let you down before?': true,
        'Is it too expensive?': false,
      }),
    ],
  },
  10603: {
    questions: [
      pairs('Match each fire with its extinguisher.', [
        ['Cardboard', 'Water'],
        ['The till', 'Carbon dioxide'],
        ['Stove fuel', 'Foam'],
      ]),
      yesNo('Raise the alarm before you reach for an extinguisher.', true),
    ],
  },
  10906: {
    questions: [
      yesNo('Falling air pressure usually brings wind and rain.', true),
      fillBlanks(
        'Complete the rule of thumb.',
        'Thunder that follows lightning by [3/three] seconds is one kilometre away.',
      ),
      pairs('What do you recommend for each forecast?', [
        [{ text: 'A clear night', img: picture('tents-for-every-season') }, 'A warmer sleeping bag'],
        [{ text: 'Showers', img: picture('reading-the-weather') }, 'A shell jacket'],
      ]),
    ],
  },
};
