import { useEffect, useState } from 'react';

import { useAppDispatch, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { scormStepGenerator, type StepBodyProps } from '#/modules/learning';

import { saveOnlineProgress, setupOnlineScorm } from '../actions';
import { readOnlineMessage } from '../bridge';
import { FLAGS, ONLINE_SAVING_DELAY } from '../constants';
import { ScormLoader, ScormPage } from './ScormPage';

const ADD_VIEWPORT = `(function () {
  var viewport = document.createElement('meta');
  viewport.name = 'viewport';
  viewport.content = 'width=device-width, initial-scale=1, maximum-scale=1, user-scalable=1';
  document.head.appendChild(viewport);
})(); true;`;

/** Plays a package in the platform's SCORM page. */
export function ScormOnlinePlayer(props: StepBodyProps) {
  const { trainingId, stepId, stepTitle, mode, setNavigationForwardAction } = props;
  const dispatch = useAppDispatch();
  const content = useGeneratedSelector(scormStepGenerator, { stepId });
  const isSaving = useFlag(FLAGS.onlineSaving);
  const [isReady, setIsReady] = useState(false);

  // The URL holds the access token, whose renewal must not reload the package.
  const [url, setUrl] = useState<string>();
  if (isReady && content && !url) setUrl(content.url);

  useEffect(() => {
    // Until the page opens, there is nothing to save.
    if (!url) return;
    setNavigationForwardAction(moveOn => dispatch(saveOnlineProgress(moveOn, trainingId, stepId, mode)));
  }, [dispatch, setNavigationForwardAction, trainingId, stepId, mode, url]);

  useEffect(() => {
    const onGiveUp = () => setNavigationForwardAction(moveOn => moveOn());
    dispatch(setupOnlineScorm(stepId, { onReady: () => setIsReady(true), onGiveUp }));
  }, [dispatch, setNavigationForwardAction, stepId]);

  if (!url) return content ? <ScormLoader /> : null;
  return (
    <ScormPage
      url={url}
      title={stepTitle}
      isSaving={isSaving}
      savingDelay={ONLINE_SAVING_DELAY}
      errorIcon="scorm"
      injectedJavaScript={ADD_VIEWPORT}
      readMessage={text => readOnlineMessage(text, stepId)}
    />
  );
}
