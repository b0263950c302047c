/** Responses and route parameters carry ids as numbers or as strings. Stored records always hold numbers. */
export type Id = number | string;

/** The server sends numbers as numbers or as strings. */
export type Numeric = number | string;

/** The server sends null for a string that is not set. */
export type Text = string | null;

/** 0 for a value that is missing or not a number. */
export const toInteger = (value?: Numeric | null) => parseInt(String(value), 10) || 0;
