import { useState } from 'react';

import { useAppSelector } from '#/core/store/hooks';
import type { RootState } from '#/core/store/state';

/** Reads one training through a selector instance that belongs to the calling component. */
export function useTrainingData<Data>(
  generator: () => (state: RootState, trainingId: number) => Data,
  trainingId: number,
) {
  const [selector] = useState(generator);
  return useAppSelector(state => selector(state, trainingId));
}
