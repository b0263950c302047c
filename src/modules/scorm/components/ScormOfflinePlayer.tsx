import { useEffect, useLayoutEffect } from 'react';

import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import type { StepBodyProps } from '#/modules/learning';

import { saveOfflineProgress, setupServer, stopServer } from '../actions';
import { readOfflineMessage } from '../bridge';
import { FLAGS, OFFLINE_SAVING_DELAY } from '../constants';
import {
  isServerErrorSelector,
  isServerLoadingSelector,
  servedStepSelector,
  serverUrlSelector,
} from '../selectors';
import { ScormError, ScormLoader, ScormPage } from './ScormPage';

/** Plays a downloaded package from the local server. */
export function ScormOfflinePlayer({
  trainingId,
  stepId,
  stepTitle,
  setNavigationForwardAction,
}: StepBodyProps) {
  const dispatch = useAppDispatch();
  const serverUrl = useAppSelector(serverUrlSelector);
  const isLoading = useAppSelector(isServerLoadingSelector);
  const isError = useAppSelector(isServerErrorSelector);
  const isSaving = useFlag(FLAGS.offlineSaving);
  // A player that is leaving must not load the next step's package and store its values.
  const isServed = useAppSelector(servedStepSelector) === String(stepId);

  useEffect(() => {
    setNavigationForwardAction(moveOn => dispatch(saveOfflineProgress(moveOn, trainingId, stepId)));
  }, [dispatch, setNavigationForwardAction, trainingId, stepId]);

  // Before the first paint, which would show the flags of the previous launch.
  useLayoutEffect(() => {
    dispatch(setupServer(stepId));
    return () => void dispatch(stopServer(stepId));
  }, [dispatch, stepId]);

  if (!isLoading && isError) return <ScormError icon="scorm" />;
  if (isLoading || !isServed || !serverUrl) return <ScormLoader />;
  return (
    <ScormPage
      url={serverUrl}
      title={stepTitle}
      isSaving={isSaving}
      savingDelay={OFFLINE_SAVING_DELAY}
      errorIcon="frown-o"
      readMessage={text => readOfflineMessage(text, stepId)}
    />
  );
}
