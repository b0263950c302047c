import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Loading' },
  { route: 'Talk1', params: { talkId: 1, entityId: 1 } },
  { route: 'Talk2', params: { talkId: 1, entityId: 1 } },
  { route: 'MembersList', params: { talkId: 1, entityId: 1 } },
  { route: 'Search', params: { talkId: null, entityId: null, boardId: null } },
  { route: 'CommunitySearch' },
  { route: 'EditMessage', params: { messageId: 1, talkId: 1 } },
  { route: 'Message', params: { messageId: 1 } },
  { route: 'AnsweredMessage', params: { messageId: 1, talkId: 1 } },
  {
    route: 'FullScreenImage',
    params: { attachments: [{ id: 1, fullSizeUrl: 'https://example.com/photo.jpg' }] },
  },
];
