import { poll, rating } from '../choiceQuestions';
import { open } from '../openQuestion';
import type { Questionnaire } from '../types';

export const generalSurvey: Questionnaire = {
  questions: [rating('How useful was this training?'), open('What would you change?')],
};

export const surveys: Record<number, Questionnaire> = {
  10206: {
    questions: [
      poll('How do you usually open a conversation?', {
        'With a greeting, then I wait': 18,
        'With a question about their plans': 11,
        'With a remark on what they are holding': 7,
      }),
      open('Which opening line works best for you?'),
    ],
  },
  10408: {
    questions: [
      poll(
        'Which tents do your customers ask for most?',
        { 'Light backpacking tents': 21, 'Family tents': 13, 'Festival tents': 8, 'Winter tents': 2 },
        { isMandatory: true },
      ),
      rating('How well does our range meet what they ask for?'),
      open('Which tent is missing from our range?'),
    ],
  },
  11103: {
    questions: [
      rating('How welcome did you feel in your first week?'),
      poll('What helped you most?', { 'My buddy': 26, 'The store tour': 9, 'This training': 6 }),
      open('What would have made it easier?', {
        sampleAnswer: { response: 'A plan of the stockroom on the first day.' },
      }),
    ],
  },
};
