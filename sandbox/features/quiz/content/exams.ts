import { choices, yesNo } from '../choiceQuestions';
import { open } from '../openQuestion';
import { fillBlanks, pairs } from '../placingQuestions';
import type { Questionnaire } from '../types';

export const exams: Record<number, Questionnaire> = {
  10704: {
    questions: [
      yesNo('A refund goes back to the card that paid.', true),
      choices('Who may open the till without a sale?', { Anyone: false, 'The duty manager': true }),
      fillBlanks('Complete the rule.', 'Unworn goods can be returned within [30/thirty] days.'),
      open('At closing time your till is ten euros short. What do you do?', {
        sampleAnswer: { response: 'I count it again, and then make up the difference myself.' },
        sampleFields: {
          mark: '8',
          correction:
            '<p>Count again with a colleague and <b>record the difference</b>. Never pay it yourself.</p>',
          commentary: '<p>Counting again is the right start, and the rest of your exam was faultless.</p>',
        },
      }),
    ],
  },
  11302: {
    minutes: 20,
    minimumScore: 75,
    questions: [
      choices('Which signs tell you that a boot is too large?', {
        'The heel lifts': true,
        'The laces meet over the tongue': true,
        'The toes go numb': false,
      }),
      yesNo('Measure feet while the customer is standing.', true, { isMandatory: true }),
      pairs('Match each complaint with its remedy.', [
        ['Heel slips', 'Heel-lock lacing'],
        ['Sore instep', 'Window lacing'],
        ['Aching arch', 'A firmer insole'],
      ]),
      fillBlanks('Complete the rule.', 'Leave the width of a [finger/thumb] in front of the longest toe.'),
    ],
  },
  11303: {
    questions: [
      open('Record yourself fitting a boot, and tell us what you looked for.', { isMandatory: true }),
      open('Attach the fitting card that you filled in, and explain the size you chose.'),
    ],
  },
  11402: {
    questions: [
      yesNo('A customer needs the receipt to return a faulty product.', false),
      open('A customer returns a jacket that leaked on its first outing. How do you answer?', {
        sampleAnswer: {
          response: 'I apologise, ask where the water came in, and offer a replacement or a refund.',
        },
        sampleFields: { videolink: '{{origin}}/storage/videos/fitting-a-boot.mp4', docanswer: '9001' },
      }),
    ],
  },
};
