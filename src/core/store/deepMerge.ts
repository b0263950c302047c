import { current, isDraft } from '@reduxjs/toolkit';

import { isRecord } from '#/core/records';

type Patch<Value> = Value extends readonly unknown[]
  ? Value
  : Value extends object
    ? { [Key in keyof Value]?: Patch<Value[Key]> }
    : Value;

const merge = (stored: unknown, patch: unknown): unknown => {
  if (patch === undefined || patch === stored) return stored;
  if (!isRecord(stored) || !isRecord(patch)) return patch;
  let changes: Record<string, unknown> | undefined;
  for (const key of Object.keys(patch)) {
    const value = merge(stored[key], patch[key]);
    if (value !== stored[key]) (changes ??= {})[key] = value;
  }
  return changes ? { ...stored, ...changes } : stored;
};

/** Reading through a reducer's draft would wrap every record in a proxy. */
const withoutDraft = (value: unknown) => (isDraft(value) ? current(value) : value);

/**
 * Merges records key by key without mutating either. `undefined` keeps the stored value; null and lists
 * replace it. A record that did not change keeps its identity.
 */
export const deepMerge = <Value extends object>(stored: Value, patch: NoInfer<Value | Patch<Value>>) =>
  merge(withoutDraft(stored), patch) as Value;
