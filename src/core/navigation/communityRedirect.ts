import { createAction } from '@reduxjs/toolkit';

/** Makes the community open a direct conversation; it stands here because the opened push message asks for it. */
export const redirectUserToDM = createAction(
  'community-nav/redirect-user-to-direct-message',
  (talkId: number | string) => ({ payload: { talkId } }),
);
