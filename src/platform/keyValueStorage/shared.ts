let last: Promise<unknown> = Promise.resolve();

/** Runs operations one after the other, because each takes several native calls that must not interleave. */
export const inTurn = <Result>(work: () => Promise<Result>): Promise<Result> => {
  const result = last.then(work);
  last = result.catch(() => {});
  return result;
};
