/*
 * Defines the stored shape of a message and generates the sample conversations. The samples are
 * written as compact tuples grouped by talk id, and toMessage expands each into a full message
 * when createSampleMessages runs. Times are given as hours before that moment, so the
 * conversations look recent whenever the state is built. Nothing sorts the messages afterwards:
 * the order written here is the order that readers see.
 */
import { HOUR } from '../../dates';
import { picture } from './data';

export interface Attachment {
  id: number;
  type: 'image' | 'video';
  url: string;
}

/**
 * A copy of the training's title and picture travels with the message, so showing it needs no
 * lookup.
 */
export interface SharedTraining {
  trainingId: number;
  trainingTitle: string;
  trainingImgUrl: string;
  type: string;
}

export interface Message {
  id: number;
  talkId: number;
  authorId: number;
  content: string;
  createdAt: number;
  /**
   * Stays undefined until the message is edited.
   */
  updatedAt?: number;
  isPinned?: boolean;
  /**
   * Deleting sets this flag and keeps the message in the list, so that answers to it can still
   * refer to it.
   */
  isDeleted?: boolean;
  answeredMessageId?: number;
  training?: SharedTraining;
  files: Attachment[];
  /**
   * Flat, with one entry for each pair of user and reaction; the JSON builder groups them.
   */
  reactions: { reactionId: number; userId: number }[];
}

/**
 * Shorthand for the samples. The picked marks are copied as they are, while the other fields are
 * expanded by toMessage.
 */
type Details = Pick<Message, 'isPinned' | 'isDeleted' | 'answeredMessageId' | 'training'> & {
  isEdited?: boolean;
  pictures?: string[];
  hasVideo?: boolean;
  /** User ids by reaction id. */
  reactions?: Record<number, number[]>;
};

type Line = [id: number, authorId: number, hoursAgo: number, text: string, details?: Details];

const PLACES = [
  'Helvellyn',
  'Malham Cove',
  'Kinder Scout',
  'Ilkley Moor',
  'Tryfan',
  'Ben Lomond',
  'Whernside',
];
const CONDITIONS = [
  'dry and clear, trail shoes are enough.',
  'boggy below the ridge. Gaiters earned their keep.',
  'ice above 600 m, so tell customers to pack spikes.',
  'the footbridge is closed; follow the diversion by the farm.',
  'strong wind on top. The new shell stayed quiet and dry.',
];

/**
 * Enough reports to page through. The lists have different lengths, so places and conditions
 * combine differently along the way: index 12 is report 13, with place 12 % 7 = 5 (Ben Lomond) and
 * condition 12 % 5 = 2 (ice).
 */
export const trailReports = Array.from({ length: 130 }, (_, index): Line => {
  const text = `Report ${index + 1}, ${PLACES[index % PLACES.length]}: ${CONDITIONS[index % CONDITIONS.length]}`;
  // Adds a picture at indexes 12, 37, 62, 87 and 112.
  const details = index % 25 === 12 ? { pictures: ['reading-the-weather'] } : {};
  // Ids run from 1001 to 1130 while the age falls from 1400 to 110 hours, so a higher id is always
  // a later report.
  return [1001 + index, [43, 104, 45, 107, 44, 112][index % 6] ?? 43, 1400 - index * 10, text, details];
});

const ropeTraining = {
  trainingId: 103,
  trainingTitle: 'Rope and harness, level 2',
  trainingImgUrl: picture('rope-and-harness'),
  type: 'physical',
};

/**
 * Keyed by talk id. Within a talk, ids must rise as the hours fall, because paging and read marks
 * compare ids. Ids must also be unique across talks, since messages are looked up by id alone.
 * Message 2023 answers the deleted 2022 and so covers the disabled quote.
 */
const lines: Record<number, Line[]> = {
  201: [
    [
      2001,
      101,
      96,
      'Welcome to the Tindral community! Ask anything, share what works on the shop floor, and <strong>be kind</strong>.',
      { isPinned: true, reactions: { 1: [43, 44, 45, 42, 104], 2: [103, 105], 6: [106] } },
    ],
    [
      2002,
      45,
      71.4,
      'The winter window in Lisbon is finished. Three days and a lot of fake snow.',
      {
        pictures: ['tents-for-every-season', 'packing-a-backpack', 'rope-and-harness'],
        reactions: { 4: [43], 5: [42, 101], 7: [44], 2: [107, 108] },
      },
    ],
    [2003, 103, 50.2, 'Two places left in January.', { training: ropeTraining, reactions: { 1: [43] } }],
    [2004, 43, 27.7, 'The heel-lock lacing that I showed on Tuesday:', { hasVideo: true }],
    [2005, 44, 5.3, 'Does anyone know when the Ridgeline 40 is back in stock?'],
    [
      2006,
      42,
      4.9,
      'Next Thursday, in green and slate. I have put two aside for you.',
      { answeredMessageId: 2005, isEdited: true, reactions: { 2: [44] } },
    ],
    [2007, 43, 1.2, 'A customer just asked for a tent that pitches itself.', { reactions: { 3: [44, 45] } }],
  ],
  202: [
    [2011, 102, 120, 'The stock count is on 6 January. Stores open at 11:00 that day.', { isPinned: true }],
    [2012, 102, 20, 'Gift cards can now be topped up at every till.', { reactions: { 6: [43, 104] } }],
    [2013, 101, 3, 'Thank you all for a record December!'],
  ],
  203: [
    [2021, 107, 60, 'Our demo pack after a year of loans.', { pictures: ['packing-a-backpack'] }],
    [2022, 104, 55, 'Wrong board, sorry.', { isDeleted: true }],
    [2023, 43, 54, 'No harm done!', { answeredMessageId: 2022 }],
    [2024, 45, 30, '', { pictures: ['fitting-a-boot'], hasVideo: true }],
    [2025, 101, 9, '', { training: ropeTraining }],
  ],
  204: trailReports,
  205: [[2031, 102, 44, 'Samples arrive on Monday. Please keep the prices to yourselves.']],
  211: [
    [2041, 104, 26, 'The new rota is on the staff room door.'],
    [2042, 42, 25, 'Our boot wall, restocked.', { pictures: ['fitting-a-boot', 'group-store'] }],
  ],
  212: [[2051, 106, 12, 'Can anyone take my Saturday morning? I can do any weekday in return.']],
  213: [[2061, 103, 80, 'Please check the expiry dates in your kits this week.']],
  221: [[2071, 103, 200, 'Measure both feet, in the afternoon, in walking socks.', { isPinned: true }]],
  222: [[2081, 109, 150, 'How much does a leather boot stretch in its first month?']],
  241: [
    [2091, 42, 23, 'Climbing on Tuesday?'],
    [2092, 43, 2, 'Yes! I will bring the new rope.'],
  ],
  242: [[2101, 44, 49, 'Thanks for covering the till yesterday.', { reactions: { 2: [42] } }]],
  243: [[2111, 101, 100, 'Maya, Callum: could you two host the January evening talk?']],
};

function toMessage(talkId: number, [id, authorId, hoursAgo, text, details = {}]: Line): Message {
  // Takes out the shorthand fields; what remains in marks fits Message and can be spread
  // unchanged.
  const { isEdited, pictures = [], hasVideo, reactions = {}, ...marks } = details;
  const createdAt = Date.now() - hoursAgo * HOUR;
  // Pictures come first and the video last, and this order sets the file ids below.
  const files = [
    ...pictures.map(name => ({ type: 'image' as const, url: picture(name) })),
    ...(hasVideo ? [{ type: 'video' as const, url: '{{origin}}/storage/videos/fitting-a-boot.mp4' }] : []),
  ];
  // File ids derive from the message id: the three pictures of 2002 become 20020, 20021 and 20022,
  // which stays unique up to ten files a message. An empty text is kept empty rather than wrapped
  // in a paragraph. Reactions such as { 2: [107, 108] } become two entries, with the key turned
  // back into a number.
  return {
    ...marks,
    id,
    talkId,
    authorId,
    content: text && `<p>${text}</p>`,
    createdAt,
    updatedAt: isEdited ? createdAt + HOUR / 10 : undefined,
    files: files.map((file, index) => ({ ...file, id: id * 10 + index })),
    reactions: Object.entries(reactions).flatMap(([reactionId, userIds]) =>
      userIds.map(userId => ({ reactionId: Number(reactionId), userId })),
    ),
  };
}

/**
 * Builds new objects on each call, so edits and reactions in one state do not leak into the next.
 */
export const createSampleMessages = () =>
  Object.entries(lines).flatMap(([talkId, talk]) => talk.map(line => toMessage(Number(talkId), line)));

/** Unread by everybody except their authors. */
export const UNREAD_SAMPLE_IDS = [2012, 2013, 2092];
