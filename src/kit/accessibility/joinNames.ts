/** An accessible name made of the parts that are present. */
export const joinNames = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(', ');
