import { bullets, paragraphs } from '../learning/curriculum/builders';
import { TRAINER } from '../learning/curriculum/ids';

export interface Session {
  /** The module's id followed by one digit. */
  id: number;
  /** Days from today, and the hour in UTC. */
  start: [day: number, hour: number];
  end: [day: number, hour: number];
  /** Teaching time, where the session has breaks. */
  minutes?: number;
  seats: number;
  taken: number;
  location?: string;
  room?: string;
  /** Makes the session virtual. */
  meetingUrl?: string;
  description?: string;
  language?: string;
  /** Without any, the training's trainers lead the session. */
  moderatorIds?: number[];
  /** Scheduled, but not confirmed yet: those who register are waiting. */
  isTentative?: boolean;
  /** The half days of the first day that attendees sign for. */
  signedHalfDays?: string[];
}

const LEEDS = 'Tindral Leeds, 14 Briggate, Leeds';
const WALL = 'The Old Foundry climbing wall, Sheffield';

const AT_THE_WALL = paragraphs('We meet at the front desk. Lunch and all climbing gear are provided.');

export const sessions: Session[] = [
  {
    id: 10131,
    start: [3, 9],
    end: [3, 12],
    seats: 12,
    taken: 9,
    location: LEEDS,
    room: 'Footwear department',
    description:
      paragraphs(
        'You fit each other, then two volunteers from the walking club. <strong>Please bring:</strong>',
      ) +
      bullets('your own walking boots', 'a pair of thick socks', 'the hardest fitting you had this month'),
    moderatorIds: [TRAINER.jonas],
  },
  { id: 10132, start: [17, 13], end: [17, 16], seats: 12, taken: 4, location: LEEDS, room: 'Training room' },
  { id: 10311, start: [-21, 9], end: [-21, 10], seats: 10, taken: 10, location: LEEDS, room: 'Workshop' },
  { id: 10321, start: [7, 10], end: [7, 16], seats: 8, taken: 5, location: WALL, description: AT_THE_WALL },
  { id: 10322, start: [9, 10], end: [9, 16], seats: 8, taken: 8, location: WALL, description: AT_THE_WALL },
  {
    id: 10323,
    start: [24, 9],
    end: [25, 15],
    minutes: 600,
    seats: 6,
    taken: 5,
    location: 'Kletterhalle Nord, Hamburg',
    room: 'Hall 2',
    description: paragraphs('Two days with our German stores. We confirm the date once the hall is booked.'),
    language: 'German',
    isTentative: true,
  },
  { id: 10324, start: [-10, 10], end: [-10, 16], seats: 8, taken: 7, room: 'Bouldering room' },
  { id: 10511, start: [-14, 9], end: [-14, 12], seats: 14, taken: 13, location: LEEDS, room: 'Staff room' },
  {
    id: 10521,
    start: [-1, 9],
    end: [1, 17],
    minutes: 720,
    seats: 14,
    taken: 12,
    location: 'Ambulance station, Saxton Lane, Leeds',
    room: 'Classroom B',
    description: paragraphs('Wear clothes that you can kneel in. You practise on training manikins.'),
    signedHalfDays: ['Morning', 'Afternoon'],
  },
  {
    id: 10531,
    start: [12, 14],
    end: [12, 15],
    seats: 30,
    taken: 11,
    isTentative: true,
    meetingUrl: '{{origin}}/meetings/10531',
    description: paragraphs('Bring your questions from the first weeks as a first aider.'),
    moderatorIds: [TRAINER.tomas],
  },
  { id: 10921, start: [5, 17], end: [5, 18], seats: 40, taken: 23, meetingUrl: '{{origin}}/meetings/10921' },
  { id: 10922, start: [19, 8], end: [19, 9], seats: 40, taken: 6, meetingUrl: '{{origin}}/meetings/10922' },
  { id: 11221, start: [-45, 7], end: [-45, 8], seats: 6, taken: 6, location: LEEDS, room: 'Stockroom' },
  {
    id: 12221,
    start: [-1, 9],
    end: [1, 17],
    minutes: 180,
    seats: 8,
    taken: 6,
    location: LEEDS,
    room: 'Footwear department',
    signedHalfDays: ['Morning'],
  },
];

/** By module id. */
export const moduleDocuments: Partial<Record<number, { documentName: string; url: string }[]>> = {
  1013: [
    { documentName: 'Boot fitting guide', url: '{{origin}}/storage/documents/boot-fitting-guide.pdf' },
    { documentName: 'Store plan', url: '{{origin}}/storage/documents/store-plan.png' },
  ],
};
