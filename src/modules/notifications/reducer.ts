import { createReducer } from '@reduxjs/toolkit';

export const notificationsReducer = createReducer({}, () => {});
