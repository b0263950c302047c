import { isRecord } from '#/core/records';

type Patch<Value> = Value extends readonly unknown[]
  ? Value
  : Value extends object
    ? { [Key in keyof Value]?: Patch<Value[Key]> }
    : Value;

const merge = (stored: unknown, patch: unknown): unknown => {
  if (patch === undefined) return stored;
  if (!isRecord(stored) || !isRecord(patch)) return patch;
  const changes = Object.entries(patch)
    .map(([key, value]) => [key, merge(stored[key], value)] as const)
    .filter(([key, value]) => value !== stored[key]);
  return changes.length > 0 ? { ...stored, ...Object.fromEntries(changes) } : stored;
};

/**
 * Merges records key by key without mutating either. `undefined` keeps the stored value; null and lists
 * replace it. A record that did not change keeps its identity.
 */
export const deepMerge = <Value extends object>(stored: Value, patch: NoInfer<Value | Patch<Value>>) =>
  merge(stored, patch) as Value;
