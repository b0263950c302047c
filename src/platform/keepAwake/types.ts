/**
 * Keeps the screen on until the returned function is called: a locked phone stops recordings and sounds, and
 * suspends uploads.
 */
export type KeepAwake = () => () => void;
