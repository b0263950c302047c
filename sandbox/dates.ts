export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** "YYYY-MM-DD HH:mm:ss" in UTC. */
export const serverDate = (time: Date | number) =>
  new Date(time).toISOString().slice(0, 19).replace('T', ' ');

/** The same format on the clock of a time zone; Swedish happens to write dates that way. */
export const localServerDate = (time: Date | number, timeZone: string) =>
  new Date(time).toLocaleString('sv-SE', { timeZone });
