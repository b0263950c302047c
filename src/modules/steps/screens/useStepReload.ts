import { useCallback, useState } from 'react';

import { storeFlag } from '#/core/store/flags';
import { useAppDispatch } from '#/core/store/hooks';
import { fetchStep } from '#/modules/learning';
import { createReloadLimit } from '#/platform/webView/shared';

import { STEP_FLAGS } from '../constants';

/**
 * Fetches the step again after the system has ended its page's process. Loading the same page would use an expired
 * token, or the SCORM values of its launch. Only an open step has a page, so the flags are its own.
 */
export function useStepReload(trainingId: number, stepId: number) {
  const dispatch = useAppDispatch();
  const [mayReload] = useState(createReloadLimit);
  return useCallback(
    (wasInForeground: boolean) => {
      if (mayReload(wasInForeground)) dispatch(fetchStep(trainingId, stepId, true, false));
      else dispatch(storeFlag(STEP_FLAGS.error, true));
    },
    [dispatch, mayReload, trainingId, stepId],
  );
}
