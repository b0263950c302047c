import { companyIdSelector } from '#/core/company/companySettingsSelectors';
import {
  userIdSelector,
  usernameSelector,
  userOriginalFirstNameSelector,
  userOriginalLastNameSelector,
} from '#/core/profile/profileSelectors';
import { createFlagSelector } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';
import { escapeHtml } from '#/kit/text/plainText';
import { contentOfKindGenerator, type Id } from '#/modules/learning';
import { device } from '#/platform/device';

import { FLAGS } from './constants';
import { formatOfflineInfo, hasUnsentValues } from './formatters';

type StepProps = { stepId: Id };

export const serverUrlSelector = (state: RootState) => state.scorm.serverUrl;
export const isServerLoadingSelector = createFlagSelector<boolean>(FLAGS.serverLoading, true);
export const isServerErrorSelector = createFlagSelector(FLAGS.serverError);
export const servedStepSelector = createFlagSelector<string>(FLAGS.servedStep, '');

export const scormStepIdsSelector = (state: RootState) => Object.keys(state.scorm.items).map(Number);

export const scormItemByPropsSelector = (state: RootState, { stepId }: StepProps) =>
  state.scorm.items[stepId];

export const scormUserstepstateIdSelector = (state: RootState, stepId: Id) =>
  scormItemByPropsSelector(state, { stepId })?.userstepstateId;

export const isQueuedSelector = (state: RootState, props: StepProps) =>
  Boolean(scormItemByPropsSelector(state, props)?.isQueued);

export const hasUnsentValuesSelector = (state: RootState, props: StepProps) =>
  hasUnsentValues(scormItemByPropsSelector(state, props));

export const scormContentSelector = (state: RootState, props: StepProps) =>
  contentOfKindGenerator('scorm')(state, props);

export const scormStepIdsOfTrainingSelector = (state: RootState, trainingId: number) =>
  scormStepIdsSelector(state).filter(
    stepId => Number(scormContentSelector(state, { stepId })?.idtraining) === trainingId,
  );

export const offlineInfoSelector = (state: RootState, props: StepProps) => {
  const item = scormItemByPropsSelector(state, props);
  return item && formatOfflineInfo(item);
};

const scormDataSelector = (state: RootState, props: StepProps) => {
  const item = scormItemByPropsSelector(state, props);
  return {
    userstepstateId: item?.userstepstateId ?? 0,
    initialData: { ...item?.data, ...item?.offlineData },
  };
};

/** What the run-time script reads as `offlineConfig`. */
export const scormLaunchDataSelector = (state: RootState, props: StepProps) => {
  const content = scormContentSelector(state, props);
  // The company may have replaced the package since it was downloaded.
  const href = scormItemByPropsSelector(state, props)?.href ?? content?.href ?? '';
  const names = [userOriginalFirstNameSelector(state), userOriginalLastNameSelector(state)];
  return {
    username: names.map(escapeHtml).join(' '),
    login: escapeHtml(usernameSelector(state)),
    userid: Number(userIdSelector(state)),
    itemdatafromlms: content?.datafromlms,
    itemmasteryscore: content?.masteryscore,
    itemmaxtime: content?.maxtime,
    itemtimelimitaction: content?.timelimitaction,
    completionthreshold: content?.completionthreshold,
    idtraining: content?.idtraining,
    ...scormDataSelector(state, props),
    companyId: companyIdSelector(state),
    OS: device.system === 'ios' ? 'ios' : 'android',
    launchUrl: `/${content?.idstep ?? props.stepId}/${href}`,
  };
};

export type ScormLaunchData = ReturnType<typeof scormLaunchDataSelector>;
