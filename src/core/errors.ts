/** Anything can be thrown; only an `Error` has a message of its own. */
export const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));
