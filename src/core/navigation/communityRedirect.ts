import { createAction } from '@reduxjs/toolkit';

/** Asks the community to open a direct conversation. In core because push notifications dispatch it. */
export const redirectUserToDM = createAction(
  'community-nav/redirect-user-to-direct-message',
  (talkId: number | string) => ({ payload: { talkId } }),
);
