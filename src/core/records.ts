import type { Id } from '#/core/api/values';

export type ById<Item> = Partial<Record<Id, Item>>;

export const keyById = <Item extends { id?: number }>(items: Item[]): Record<string, Item> =>
  Object.fromEntries(items.map(item => [item.id, item]));

/** A plain object, as opposed to an array, a date, null or a primitive. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value) && !(value instanceof Date);

/** Null, `[]`, `{}` or `false`: a response body that doesn't say what the server did. */
export const isBlank = (value: unknown) =>
  value === false || (typeof value === 'object' && Object.keys(value ?? {}).length === 0);
