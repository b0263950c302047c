import { createAction } from '@reduxjs/toolkit';

export const initSocketIO = createAction('INIT_SOCKET_IO', () => ({ payload: {} }));
export const closeSocketIO = createAction('CLOSE_SOCKET_IO', () => ({ payload: {} }));
