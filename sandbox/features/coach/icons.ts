/** The statistics card's icons: a colour and a path, by the field that carries the icon's URL. */
const ICONS: Record<string, [string, string]> = {
  finishedTrainingsIcon: ['#2fa37c', 'M8.5 14.5l4 4 7-8'],
  quizAndExamsSuccessRateIcon: ['#2f80c8', 'M9 19v-4M14 19v-7M19 19V9'],
  timeSpentOnTrainingsIcon: ['#7a5cc4', 'M14 8v6.5l4.5 2.5'],
  userExperiencePointsIcon: ['#e09112', 'M15.5 7l-6 8h4l-1 6 6-8h-4z'],
  upcomingSessionsIcon: ['#e2604f', 'M8.5 10h11v9.5h-11zM8.5 13.5h11M11.5 8v2M16.5 8v2'],
  evaluationsToFillIcon: ['#1796c1', 'M9 10h10M9 14h10M9 18h6'],
};

/**
 * Uses the same names as keys and as the last part of the path, so iconSvg finds each icon again.
 * The origin placeholder is filled in when a stream sends the card.
 */
export const iconUrls = Object.fromEntries(
  Object.keys(ICONS).map(name => [name, `{{origin}}/static/coach/${name}`]),
);

/**
 * Draws the path in white over a coloured circle that fills the 28 by 28 box. When the lookup
 * finds nothing it returns undefined, which the icon route turns into a 404.
 */
export const iconSvg = (name: string) => {
  const icon = ICONS[name];
  return (
    icon &&
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 28 28"><circle cx="14" cy="14" r="14" fill="${icon[0]}"/><path d="${icon[1]}" fill="none" stroke="#fff" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"/></svg>`
  );
};
