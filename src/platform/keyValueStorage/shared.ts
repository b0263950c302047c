let last: Promise<unknown> = Promise.resolve();

/** Runs operations one after the other, because each takes several native calls that must not interleave. */
export const inTurn = <Result>(work: () => Promise<Result>): Promise<Result> => {
  const result = last.then(work);
  last = result.catch(() => {});
  return result;
};

const BATCH_SIZE = 200;

/** Reads a few keys at a time, because AsyncStorage compares each key of a request with all others. */
export const readInBatches = async <Row>(
  keys: string[],
  read: (keys: string[]) => Promise<readonly Row[]>,
) => {
  const rows: Row[] = [];
  for (let start = 0; start < keys.length; start += BATCH_SIZE) {
    rows.push(...(await read(keys.slice(start, start + BATCH_SIZE))));
  }
  return rows;
};
