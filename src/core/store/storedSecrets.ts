import { isRecord } from '#/core/records';
import type { PersistenceConfig, State } from '#/core/store/storedSlices';
import { secureStorage } from '#/platform/secureStorage';

const keyOf = (name: string) => `root.${name}`;

/** Null if the slice holds no secret. */
const serialize = (fields: readonly string[], slice: unknown) =>
  isRecord(slice) && fields.some(field => slice[field])
    ? JSON.stringify(Object.fromEntries(fields.map(field => [field, slice[field] ?? null])))
    : null;

/** A slice's secret fields. Undefined if they cannot be read, which may be temporary. */
export const readSecrets = async (name: string): Promise<State | undefined> => {
  try {
    const secrets: unknown = JSON.parse((await secureStorage.getItem(keyOf(name))) ?? '{}');
    return isRecord(secrets) ? secrets : {};
  } catch {
    // The error is not logged: a parse error includes the stored value.
    console.warn(`The secrets of ${name} cannot be read`);
    return undefined;
  }
};

/** Writes the secrets that differ from those in `stored`. */
export const writeSecrets = async ({ secrets }: PersistenceConfig, stored: State, state: State) => {
  for (const [name, fields = []] of Object.entries(secrets)) {
    const text = serialize(fields, state[name]);
    if (text === serialize(fields, stored[name])) continue;
    await (text === null ? secureStorage.removeItem(keyOf(name)) : secureStorage.setItem(keyOf(name), text));
  }
};

export const removeSecrets = async ({ secrets }: PersistenceConfig) => {
  for (const name of Object.keys(secrets)) await secureStorage.removeItem(keyOf(name));
};
