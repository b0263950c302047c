/** One entry per active screen: both talk routes can show the same talk. */
const activeScreens = new Set<{ talkId: number }>();

/** Returns a function that deactivates the screen. */
export function activateTalk(talkId: number) {
  const screen = { talkId };
  activeScreens.add(screen);
  return () => void activeScreens.delete(screen);
}

/** Whether a screen shows the talk. Every activation fetches it, so an inactive talk needs no updates. */
export const isTalkActive = (talkId: number) => [...activeScreens].some(screen => screen.talkId === talkId);
