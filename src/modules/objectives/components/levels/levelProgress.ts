import { i18n } from '#/core/i18n/i18n';

import type { ObjectiveLevel } from '../../types';

/** The distance of a level's marker from the bar's start, and of the next level's from its end. */
export const MARKER_INSET = 40;

export function getCaption(
  level: ObjectiveLevel,
  next: ObjectiveLevel | undefined,
  points: number,
  isCurrent: boolean,
) {
  if (isCurrent && next) {
    const missing = next.pointsrequired - points;
    return i18n.t('next_level_in', { points: missing, count: missing });
  }
  const missing = level.pointsrequired - points;
  return missing > 0 ? i18n.t('reached_in', { points: missing, count: missing }) : '';
}

export function getFill(
  { pointsrequired, nextLevelRequiredPoints }: ObjectiveLevel,
  points: number,
  barWidth: number,
) {
  const earned = points - pointsrequired;
  const span = nextLevelRequiredPoints === '' ? 0 : nextLevelRequiredPoints - pointsrequired;
  if (earned < 0) return { width: 0, isRounded: false };
  if (earned === 0) return { width: MARKER_INSET, isRounded: false };
  if (earned >= span) return { width: barWidth, isRounded: false };
  // The level is reached, so its fill never stops short of its marker.
  return { width: Math.max(MARKER_INSET, (earned / span) * barWidth), isRounded: true };
}
