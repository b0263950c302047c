/** Responses and route parameters carry ids as numbers or as strings. Stored records always hold numbers. */
export type Id = number | string;

/** The server sends numbers as numbers or as strings. */
export type Numeric = number | string;

/** The server sends null for a string that is not set. */
export type Text = string | null;

/** A list that has lost a row may arrive as an object with numeric keys, and an empty one as false. */
export type ServerList<Item> = Item[] | Record<string, Item> | false | null;

/** The entries of a list inside a response, without empty ones. */
export const valuesOf = <Item>(list: ServerList<Item> | undefined): Item[] =>
  list && typeof list === 'object' ? Object.values(list).filter(Boolean) : [];

/** 0 for a value that is missing or not a number. */
export const toInteger = (value?: Numeric | null) => parseInt(String(value), 10) || 0;
