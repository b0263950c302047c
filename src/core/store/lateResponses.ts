/** Requests are numbered, so that a late response does not replace what a later request has stored. */
let requestCount = 0;
const lastStored = new Map<string, number>();

/**
 * Call it before a request. The returned function tells whether the response may still replace a stored record, and
 * from then on refuses the responses to earlier requests. A record is named by any unique text, like "step 10101".
 */
export const rememberRequest = () => {
  requestCount += 1;
  const number = requestCount;
  return (record: string) => {
    if (number < (lastStored.get(record) ?? 0)) return false;
    lastStored.set(record, number);
    return true;
  };
};
