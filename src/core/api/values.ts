/** Responses and route parameters carry ids as numbers or as strings. Stored records always hold numbers. */
export type Id = number | string;

/** The server sends numbers as numbers or as strings. */
export type Numeric = number | string;

/** The server sends null for a string that is not set. */
export type Text = string | null;

/** A list that has lost a row may arrive as an object with numeric keys, and an empty one as false. */
export type ServerList<Item> = Item[] | Record<string, Item> | false | null;

/** All entries of a list inside a response. In answers, 0 and empty texts are values. */
export const allValuesOf = <Item>(list: ServerList<Item> | undefined): Item[] =>
  list && typeof list === 'object' ? Object.values(list) : [];

/** Like `allValuesOf`, but keeps null and undefined, which say that the response lacks the list. */
export const toArray = <Item>(list: ServerList<Item> | undefined) =>
  list == null ? list : allValuesOf(list);

/** The entries of a list inside a response, without empty ones. */
export const valuesOf = <Item>(list: ServerList<Item> | undefined) => allValuesOf(list).filter(Boolean);

/** Like `valuesOf`, but throws on a blank response: that is a lost request, not an empty list. */
export const readList = <Item>(list: ServerList<Item> | undefined) => {
  const entries = valuesOf(list);
  if (entries.length === 0 && list !== false && !Array.isArray(list)) throw new Error('There is no list');
  return entries;
};

/** 0 for a value that is missing or not a number. */
export const toInteger = (value?: Numeric | null) => parseInt(String(value), 10) || 0;
