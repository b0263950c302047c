import { useEffect, useState } from 'react';

import { useDebouncedCallback } from './useDebouncedCallback';

/** Follows `value` once it has not changed for `delay` milliseconds. */
export function useDebouncedValue<Value>(value: Value, delay: number) {
  const [debounced, setDebounced] = useState(value);
  const { run } = useDebouncedCallback<Value>(setDebounced, delay);
  useEffect(() => run(value), [run, value]);
  return debounced;
}
