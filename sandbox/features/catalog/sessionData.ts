/*
 * Builds a fixed list of classroom and virtual sessions through two small helpers, with days given
 * as plain numbers and hours as clock hours.
 */
import type { Session } from '../sessions/data';

const LEEDS = 'Tindral Leeds, 14 Briggate, Leeds';
const HAMBURG = 'Tindral Hamburg, Hafenweg 8, Hamburg';

/**
 * Every session starts at hour 9 of its day: day 8 with 4 hours runs from [8, 9] to [8, 13]. The
 * place is spread last, so its fields win over the ones set before it.
 */
const session = (
  id: number,
  day: number,
  hours: number,
  taken: number,
  seats: number,
  place: Partial<Session>,
): Session => ({
  id,
  start: [day, 9],
  end: [day, 9 + hours],
  seats,
  taken,
  ...place,
});

/**
 * A virtual session lasts one hour and has 30 seats. The origin placeholder stays literal text
 * here.
 */
const virtual = (id: number, day: number, taken: number, language = 'English') =>
  session(id, day, 1, taken, 30, { meetingUrl: `{{origin}}/meetings/${id}`, language });

/** The classroom sessions of the trainings that learners can register for. */
export const catalogSessions = [
  session(200421, 8, 4, 5, 8, { location: LEEDS, room: 'Ski workshop' }),
  session(200422, 15, 4, 8, 8, { location: LEEDS, room: 'Ski workshop' }),
  session(200423, 22, 4, 2, 6, { location: HAMBURG, language: 'German', isTentative: true }),
  virtual(200431, 36, 11),
  session(200511, 11, 7, 6, 12, { location: 'Ilkley Moor, Cow and Calf car park' }),
  session(200512, 39, 7, 1, 12, { location: 'Ilkley Moor, Cow and Calf car park' }),
  session(200621, 13, 5, 3, 10, { location: LEEDS, room: 'Service desk' }),
  session(200622, 20, 5, 6, 8, { location: HAMBURG, language: 'German' }),
  virtual(200631, 27, 3),
  virtual(200632, 34, 6, 'German'),
];
