/**
 * For a page that any author can embed. Popups inherit the sandbox; otherwise they could navigate the app through
 * `opener.top`.
 */
export const SANDBOX_RIGHTS = 'allow-scripts allow-forms allow-popups allow-presentation';

/** Without the `*`, a frame that is redirected to another origin loses them. */
export const FRAME_PERMISSIONS =
  'autoplay *; clipboard-write *; encrypted-media *; fullscreen *; picture-in-picture *';

const SHORTEST_LIFE = 30_000;

/**
 * Tells whether a page may be loaded again after its process has ended. A page that is too heavy for the device would
 * reload forever.
 */
export function createReloadLimit() {
  let reloadedAt = -Infinity;
  return (wasInForeground: boolean) => {
    const isTooHeavy = wasInForeground && performance.now() - reloadedAt < SHORTEST_LIFE;
    reloadedAt = performance.now();
    return !isTooHeavy;
  };
}
