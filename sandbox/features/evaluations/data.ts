/**
 * Describes evaluations and supplies two samples, one "hot" and one "cold". The type field of a
 * question decides which other fields it has: star ratings and surveys carry the votes of earlier
 * respondents, while open questions carry none. Code must therefore check the type before it reads
 * votes or choices.
 */
export type EvaluationQuestion = { id: number; question: string; isMandatory?: boolean } & (
  | {
      /**
       * Votes are stored by position, so index 0 holds the one-star votes and index 9 the ten-star
       * votes.
       */
      type: 'evaluation';
      /** The votes of other respondents, from one star to ten. */
      earlierVotes: number[];
    }
  | { type: 'survey'; choices: { id: number; answer: string; earlierVotes: number }[] }
  | { type: 'openchoice' }
);

/**
 * The date is plain text without a time zone.
 */
export interface Evaluation {
  id: number;
  name: string;
  trainingTitle: string;
  type: 'hot' | 'cold';
  date: string;
  questions: EvaluationQuestion[];
}

/**
 * In the first sample, index 7 of the rating holds 7, meaning seven people gave eight stars. Its
 * votes add up to 23, as do the survey's 9 + 10 + 4, so both questions tell of the same number of
 * respondents. Choice ids run on from 1 to 6 across both evaluations instead of restarting, so an
 * id points to one choice. Keep both properties when adding samples.
 */
export const evaluations: Evaluation[] = [
  {
    id: 401,
    name: 'How was the first aid course?',
    trainingTitle: 'First aid in the store',
    type: 'hot',
    date: '2026-11-20 09:00:00',
    questions: [
      {
        id: 4011,
        type: 'evaluation',
        question: 'How would you rate the course as a whole?',
        earlierVotes: [0, 0, 0, 1, 1, 2, 4, 7, 5, 3],
      },
      {
        id: 4012,
        type: 'survey',
        question: 'Was there enough time to practise?',
        isMandatory: true,
        choices: [
          { id: 1, answer: 'Yes, plenty', earlierVotes: 9 },
          { id: 2, answer: 'Just enough', earlierVotes: 10 },
          { id: 3, answer: 'No, I wanted more', earlierVotes: 4 },
        ],
      },
      { id: 4013, type: 'openchoice', question: 'What should we do differently next time?' },
    ],
  },
  {
    id: 402,
    name: 'Three months later: what stayed with you?',
    trainingTitle: 'Behind the store: deliveries and stock',
    type: 'cold',
    date: '2026-09-01 09:00:00',
    questions: [
      {
        id: 4021,
        type: 'survey',
        question: 'How often do you use what you learned?',
        choices: [
          { id: 4, answer: 'Every day', earlierVotes: 12 },
          { id: 5, answer: 'Every week', earlierVotes: 6 },
          { id: 6, answer: 'Hardly ever', earlierVotes: 1 },
        ],
      },
      {
        id: 4022,
        type: 'openchoice',
        question: 'Describe one thing that you now do differently.',
        isMandatory: true,
      },
    ],
  },
];
