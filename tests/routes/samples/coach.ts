/*
 * Opens the bot on a conversation that is put into the store beforehand, with one question from
 * another user id and three messages from the bot's id.
 */
import { storeMessage } from '#/modules/coach/actions';
import type { BotMessage } from '#/modules/coach/types';

import type { RouteSample } from '../types';

const userId = 'bexa';
/**
 * Covers a plain text, two kinds of linked attachment, and statistics with quick replies. The
 * awaited "Coming up" is in the last message, whose own text is empty.
 */
const messages: BotMessage[] = [
  { _id: '1', userId: 'o_42', text: 'How was my week?', createdAt: '2026-03-02T09:00:00.000Z' },
  { _id: '2', userId, attachment: { attachmentType: 'training', id: 101, title: 'Fitting a boot' } },
  { _id: '3', userId, attachment: { attachmentType: 'legaldocument', id: 8001, title: 'Training program' } },
  {
    _id: '4',
    userId,
    text: '',
    attachment: {
      attachmentType: 'userstatistics',
      anyUpcomingStatistics: { text: 'Coming up', data: [{ value: 2, title: 'sessions this week' }] },
    },
    quickReplies: { type: 'radio', keepIt: false, values: [{ title: 'MORE', value: 'more' }] },
  },
];

export const samples: RouteSample[] = [
  {
    route: 'Bot',
    // Dispatches in the order of the list and waits until all of them are done.
    prepare: ({ dispatch }) => Promise.all(messages.map(message => dispatch(storeMessage(message)))),
    shows: 'Coming up',
  },
];
