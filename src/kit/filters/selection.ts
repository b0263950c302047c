/** Receives an updater function, so a state setter can be passed directly. */
export type SelectionUpdater<Value> = (update: (before: Value[]) => Value[]) => void;

export const withValue =
  <Value>(value: Value) =>
  (before: Value[]): Value[] => [...before, value];

export const withoutValue =
  <Value>(value: Value) =>
  (before: Value[]): Value[] =>
    before.filter(other => other !== value);
