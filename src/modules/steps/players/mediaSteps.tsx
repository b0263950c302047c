import { useAppDispatch, useGeneratedSelector } from '#/core/store/hooks';
import {
  screencastOmaticStepGenerator,
  screencastStepGenerator,
  type StepBodyProps,
  videoStepGenerator,
  webcastStepGenerator,
} from '#/modules/learning';

import { sendStepData, STEP_ACTIVITY, updateUserstepstate } from '../tracking/actions';
import { AudioStepBody } from './AudioStepBody';
import type { PlaybackReports } from './types';
import { VideoStepBody } from './VideoStepBody';

function usePlaybackReports({ stepId, type, trainingId }: StepBodyProps): PlaybackReports {
  const dispatch = useAppDispatch();
  return {
    validateStep: () => dispatch(updateUserstepstate(stepId, type, trainingId)),
    sendActivity: activity => dispatch(sendStepData(stepId, STEP_ACTIVITY, activity)),
  };
}

export function VideoStepBodyContainer(props: StepBodyProps) {
  const content = useGeneratedSelector(videoStepGenerator, props);
  const reports = usePlaybackReports(props);
  return content && <VideoStepBody {...props} {...reports} content={content} />;
}

export function ScreencastStepBodyContainer(props: StepBodyProps) {
  const content = useGeneratedSelector(screencastStepGenerator, props);
  const reports = usePlaybackReports(props);
  return content && <VideoStepBody {...props} {...reports} content={content} />;
}

export function ScreencastOmaticStepBodyContainer(props: StepBodyProps) {
  const content = useGeneratedSelector(screencastOmaticStepGenerator, props);
  return content && <VideoStepBody {...props} content={content} />;
}

export function WebcastStepBody(props: StepBodyProps) {
  const content = useGeneratedSelector(webcastStepGenerator, props);
  const reports = usePlaybackReports(props);
  if (!content) return null;
  if (content.mediaType === 'audio')
    return <AudioStepBody {...reports} url={content.url} title={props.stepTitle} />;
  return <VideoStepBody {...props} {...reports} content={content} />;
}
