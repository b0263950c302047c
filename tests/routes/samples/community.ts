/*
 * Samples of the community's routes. Many of them first open `Loading` and wait for its text, and
 * the two talks then also store which talk is current. Samples without `prepare` open directly.
 */
import { storeCurrentTalk } from '#/modules/community/navActions';

import type { RouteSample, RunningApp } from '../types';

/**
 * Waiting for the text matters, since `open` alone does not tell that the community's data has
 * arrived.
 */
const openCommunity = async ({ open, untilText }: RunningApp) => {
  await open('Loading');
  await untilText(/pitches itself/);
};

/**
 * Returns a `prepare` function. The ids have to equal those in the sample's params, such as 203,
 * 13 and 1 for the first talk, or the store and the route would name different talks.
 */
const makeCurrent = (talkId: number, boardId: number, entityId: number) => async (app: RunningApp) => {
  await openCommunity(app);
  await app.dispatch(storeCurrentTalk(talkId, boardId, entityId));
};

export const samples: RouteSample[] = [
  { route: 'Loading', shows: /pitches itself/ },
  {
    route: 'Talk1',
    params: { title: 'Gear talk', talkId: 203, boardId: 13, entityId: 1 },
    prepare: makeCurrent(203, 13, 1),
    shows: 'No harm done!',
  },
  {
    route: 'Talk2',
    params: { title: 'Ideas for spring', talkId: 206, boardId: 13, entityId: 1 },
    prepare: makeCurrent(206, 13, 1),
    shows: /Welcome/,
  },
  {
    route: 'MembersList',
    params: { title: 'Members', talkId: 205, entityId: 1 },
    prepare: openCommunity,
    shows: 'Callum Reid',
  },
  {
    route: 'Search',
    params: { title: 'DIRECT MESSAGE', talkId: 201, entityId: 1, boardId: 11 },
    prepare: openCommunity,
    shows: 'Anders Dahl',
  },
  { route: 'CommunitySearch' },
  { route: 'EditMessage', params: { messageId: 2002, talkId: 201 }, prepare: openCommunity },
  { route: 'Message', params: { title: 'General', messageId: 2001 }, shows: 'Ingrid Solberg' },
  { route: 'AnsweredMessage', params: { messageId: 2003, talkId: 201 }, prepare: openCommunity },
  {
    route: 'FullScreenImage',
    params: { attachments: [{ id: 1, fullSizeUrl: 'https://example.com/photo.jpg' }] },
  },
];
