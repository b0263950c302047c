/** Players stop slightly before their reported duration. */
const END_TOLERANCE = 250;

/** Converts a player's seconds to milliseconds. */
export function getVideoPosition(currentTime: number, duration: number) {
  const positionMillis = Math.round(currentTime * 1000);
  // A live stream has no end.
  const durationMillis = Number.isFinite(duration) ? Math.round(duration * 1000) : 0;
  const isAtEnd = durationMillis > 0 && durationMillis - positionMillis < END_TOLERANCE;
  return { positionMillis: isAtEnd ? durationMillis : positionMillis, durationMillis };
}
