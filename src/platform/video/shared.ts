/** Players stop a moment before the end that they gave. */
const END_TOLERANCE = 250;

/** Seconds of a player as the milliseconds of a report. */
export function getVideoPosition(currentTime: number, duration: number) {
  const positionMillis = Math.round(currentTime * 1000);
  // A live stream has no end.
  const durationMillis = Number.isFinite(duration) ? Math.round(duration * 1000) : 0;
  const isAtEnd = durationMillis > 0 && durationMillis - positionMillis < END_TOLERANCE;
  return { positionMillis: isAtEnd ? durationMillis : positionMillis, durationMillis };
}
