import { isRecord } from '#/core/records';
import { keyValueStorage } from '#/platform/keyValueStorage';
import type { Batch } from '#/platform/keyValueStorage/types';

export type State = Record<string, unknown>;

export type PersistenceConfig = {
  slices: readonly string[];
  /**
   * Slices whose `items` map is stored item by item, so that changing one item writes only that item.
   * "slice.field" names a map one level down. A slice has at most one.
   */
  itemMaps: readonly string[];
  /** The top-level fields of a slice that go to the secure storage instead. */
  secrets: Partial<Record<string, readonly string[]>>;
};

const PREFIX = 'root/';
/** Earlier versions kept all slices as JSON strings inside this one entry. */
const COMBINED_KEY = 'persist:root';

const sliceKey = (name: string) => `${PREFIX}${name}`;
const itemKey = (name: string, id: string) => `${sliceKey(name)}/${id}`;

const parse = (key: string, text: unknown): unknown => {
  if (typeof text !== 'string') return undefined;
  try {
    return JSON.parse(text);
  } catch (error) {
    console.warn(`The stored entry ${key} cannot be read`, error);
    return undefined;
  }
};

/** Undefined for a slice without an item map. */
const findItemMap = ({ itemMaps }: PersistenceConfig, name: string) =>
  itemMaps
    .map(path => path.split('.'))
    .map(([slice, field]) => ({ slice, field }))
    .find(({ slice }) => slice === name);

const withItems = (slice: unknown, field: string | undefined, items: State): State => {
  const record = isRecord(slice) ? slice : {};
  return field ? { ...record, [field]: withItems(record[field], undefined, items) } : { ...record, items };
};

/** Separates a slice's own entry, without its secrets, from the items that have entries of their own. */
const split = (config: PersistenceConfig, name: string, slice: unknown) => {
  const noItems: State = {};
  if (!isRecord(slice)) return { head: slice, items: noItems };
  const head = { ...slice };
  for (const field of config.secrets[name] ?? []) delete head[field];
  const map = findItemMap(config, name);
  const holder = map?.field ? slice[map.field] : slice;
  if (!map || !isRecord(holder) || !isRecord(holder.items)) return { head, items: noItems };
  return { head: withItems(head, map.field, noItems), items: holder.items };
};

const readItems = (entries: Map<string, string>, name: string) => {
  const prefix = itemKey(name, '');
  const items: State = {};
  for (const [key, text] of entries) {
    const item = key.startsWith(prefix) ? parse(key, text) : undefined;
    // Otherwise Immer would freeze all of its content at the slice's first change, which delays the start.
    if (item !== undefined) items[key.slice(prefix.length)] = Object.freeze(item);
  }
  return items;
};

/** Reads the stored slices. `isOutdated` means that they are in an earlier format and need rewriting. */
export const readSlices = async (config: PersistenceConfig) => {
  const entries = await keyValueStorage.readAll(PREFIX);
  const combined = parse(COMBINED_KEY, await keyValueStorage.getItem(COMBINED_KEY));
  const slices: State = {};
  let isOutdated = combined !== undefined;

  for (const name of config.slices) {
    const slice = parse(name, entries.get(sliceKey(name)) ?? (isRecord(combined) && combined[name]));
    if (slice !== undefined) slices[name] = slice;
    isOutdated ||= Object.keys(split(config, name, slice).items).length > 0;
    isOutdated ||= isRecord(slice) && (config.secrets[name] ?? []).some(field => field in slice);

    const map = findItemMap(config, name);
    const items = map ? readItems(entries, name) : {};
    if (Object.keys(items).length > 0) slices[name] = withItems(slice, map?.field, items);
  }
  return { slices, isOutdated };
};

const addChanges = (batch: Batch, config: PersistenceConfig, name: string, from: unknown, to: unknown) => {
  const before = split(config, name, from);
  const after = split(config, name, to);
  const head = JSON.stringify(after.head);
  const isPartial = findItemMap(config, name) || name in config.secrets;
  if (!isPartial || head !== JSON.stringify(before.head)) batch[sliceKey(name)] = head;

  if (before.items === after.items) return;
  for (const id of Object.keys(before.items)) {
    if (after.items[id] === undefined) batch[itemKey(name, id)] = null;
  }
  for (const id of Object.keys(after.items)) {
    const item = after.items[id];
    if (item !== undefined && item !== before.items[id]) batch[itemKey(name, id)] = JSON.stringify(item);
  }
};

/** Atomically writes what differs from `stored`. Without `stored`, replaces everything in the storage. */
export const writeSlices = async (config: PersistenceConfig, stored: State | undefined, state: State) => {
  const batch: Batch = {};
  for (const key of stored ? [] : await keyValueStorage.keys()) {
    if (key.startsWith(PREFIX) || key === COMBINED_KEY) batch[key] = null;
  }
  for (const name of config.slices) {
    if (state[name] !== stored?.[name]) addChanges(batch, config, name, stored?.[name], state[name]);
  }
  if (Object.keys(batch).length > 0) await keyValueStorage.writeBatch(batch);
};
