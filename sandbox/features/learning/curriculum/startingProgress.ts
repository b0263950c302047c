import type { Booking, StepResult } from '../types';

const done: StepResult = { state: 'success', score: null };
const passed = (score: number): StepResult => ({ state: 'success', score });

/** By step id. */
export const startingResults: Partial<Record<number, StepResult>> = {
  10101: done,
  10102: done,
  10103: done,
  10201: done,
  10401: done,
  10402: passed(100),
  10403: { state: 'failed', score: 50 },
  10601: done,
  10602: done,
  10603: passed(100),
  10701: done,
  10702: done,
  10703: done,
  10704: passed(85),
  11101: done,
  11102: done,
  11103: done,
  11201: done,
  11202: done,
  11401: done,
  11402: { state: 'pending', score: null },
  1200101: done,
  1200102: done,
  1200103: done,
};

/** By module id. A session's id is its module's id followed by one digit. */
export const startingBookings: Partial<Record<number, Booking>> = {
  1013: { sessionId: 10131, sessionType: 'face-to-face', attended: false },
  1031: { sessionId: 10311, sessionType: 'face-to-face', attended: true },
  1051: { sessionId: 10511, sessionType: 'face-to-face', attended: true },
  1052: { sessionId: 10521, sessionType: 'face-to-face', attended: false },
  1053: { sessionId: 10531, sessionType: 'virtual', attended: false },
  1122: { sessionId: 11221, sessionType: 'face-to-face', attended: true },
  1222: { sessionId: 12221, sessionType: 'face-to-face', attended: false },
};
