import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';

import { Loader } from '#/kit/feedback/Loader';

import { StepError } from './StepError';

interface LoadedProps<Value> {
  /** Called once, on mount. */
  load: () => Promise<Value>;
  children: (value: Value) => ReactNode;
}

/** Shows a loader, then the loaded value or the error view. */
export function Loaded<Value>({ load, children }: LoadedProps<Value>) {
  const [result, setResult] = useState<{ value: Value } | 'failed'>();
  const start = useEffectEvent(load);

  useEffect(() => {
    start().then(
      value => setResult({ value }),
      // Not logged: the error may quote a URL with a key.
      () => setResult('failed'),
    );
  }, []);

  if (!result) return <Loader />;
  return result === 'failed' ? <StepError /> : children(result.value);
}
