/**
 * For a page that any author can embed. Popups inherit the sandbox; otherwise they could navigate the app through
 * `opener.top`.
 */
export const SANDBOX_RIGHTS = 'allow-scripts allow-forms allow-popups allow-presentation';

/** Without the `*`, a frame that is redirected to another origin loses them. */
export const FRAME_PERMISSIONS =
  'autoplay *; clipboard-write *; encrypted-media *; fullscreen *; picture-in-picture *';
