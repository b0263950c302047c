/** Hands the owner of a selection how it changes, so that its state setter can be given as it is. */
export type SelectionUpdater<Value> = (update: (before: Value[]) => Value[]) => void;

export const withValue =
  <Value>(value: Value) =>
  (before: Value[]): Value[] => [...before, value];

export const withoutValue =
  <Value>(value: Value) =>
  (before: Value[]): Value[] =>
    before.filter(other => other !== value);
