import { createAction } from '@reduxjs/toolkit';

export const refreshPushToken = createAction('REFRESH_PUSH_TOKEN', () => ({ payload: {} }));
export const sendPushToken = createAction('SEND_PUSH_TOKEN', () => ({ payload: {} }));
