import { useEffect, useMemo, useRef } from 'react';

/** `run` calls the latest `callback` once it has not been called for `delay` ms. Unmounting cancels it. */
export function useDebouncedCallback<Value>(callback: (value: Value) => void, delay: number) {
  const latest = useRef(callback);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    latest.current = callback;
  });

  const debounced = useMemo(() => {
    const cancel = () => clearTimeout(timer.current);
    const run = (value: Value) => {
      cancel();
      timer.current = setTimeout(() => latest.current(value), delay);
    };
    return { run, cancel };
  }, [delay]);
  useEffect(() => debounced.cancel, [debounced]);
  return debounced;
}
