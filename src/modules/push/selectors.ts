import type { RootState } from '#/core/store/state';

export const pushTokenSelector = (state: RootState) => state.push.pushToken;

export const confirmedPushTokenSelector = ({ push }: RootState) =>
  push.isUnconfirmed ? null : push.pushToken;
