/** The server sends numbers as numbers or as strings. */
export type Numeric = number | string;

/** 0 for a value that is missing or not a number. */
export const toInteger = (value?: Numeric | null) => parseInt(String(value), 10) || 0;

export const keyById = <Item extends { id: number }>(items: Item[]): Record<string, Item> =>
  Object.fromEntries(items.map(item => [item.id, item]));
