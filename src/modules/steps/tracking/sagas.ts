import { api } from '#/core/api/api';
import { isVerdict } from '#/core/api/ApiClient';
import { isTemporary, NO_CACHE, sendRequest } from '#/core/api/http';
import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { getEnvSettings } from '#/core/config/envSettings';
import { DateUtils } from '#/core/dates/DateUtils';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { isBlank } from '#/core/records';
import { clearStore } from '#/core/session/authActions';
import { serverSelector } from '#/core/session/authenticationSelectors';
import { forEachEvent, openChannel } from '#/core/store/channels';
import {
  call,
  put,
  race,
  type Saga,
  select,
  take,
  takeEvery,
  takeLatest,
  type WatcherList,
} from '#/core/store/effects';
import { createFlagSelector, storeFlag } from '#/core/store/flags';
import { NO_VERDICT } from '#/core/store/offlineReplay';
import { offlineSagaGenerator, resultSagaGenerator } from '#/core/store/sagaFactories';
import type { RootState } from '#/core/store/state';
import {
  type Id,
  refreshTraining,
  STEP_LTI_PROVIDER,
  type StepStatus,
  videoStepGenerator,
} from '#/modules/learning';
import { appState } from '#/platform/appState';
import { device } from '#/platform/device';

import { STEP_FLAGS } from '../constants';
import { fetchStepState } from '../sagas/fetchStep';
import { noEffectError } from '../sagas/noEffect';
import {
  initStepTracking,
  PING_INTERVAL,
  sendStepData,
  sendUserstepstate,
  startSessionTimeTracking,
  STEP_ACTIVITY,
  stopSessionTimeTracking,
  stopStepTracking,
  storeTrackedStep,
  updateSessionTime,
  updateUserstepstate,
} from './actions';
import { isStepTrackedSelector } from './reducer';

type StateAction = ReturnType<typeof sendUserstepstate | typeof updateUserstepstate>;

/** Their state comes from their answers, upload or player. */
const SELF_REPORTING_STEPS = ['randomquiz', 'fileupload', 'scorm', 'exam', 'quiz', 'survey'];

const validatedSettingSelector = settingGenerator('mytrainings', 'validated');

/** Whether the company wants the step played to its end before it counts as done. */
const isPendingBySetting = (state: RootState, stepId: Id, stepType: string) => {
  if (!validatedSettingSelector(state)) return false;
  if (stepType === 'video') return videoStepGenerator()(state, { stepId })?.type === 'regular';
  return stepType === 'screencast' || stepType === 'webcast';
};

/** Tracking fails silently, but the offline queue has to know whether a retry could succeed. */
const silently = <A>(saga: (action: A) => Saga) =>
  function* silentSaga(action: A): Saga<typeof NO_VERDICT | void> {
    try {
      yield* saga(action);
    } catch (error) {
      if (!isVerdict(error)) return NO_VERDICT;
    }
  };

/** A blank response can be a success or a lost request, so it fails only if the step has not moved on. */
function* failIfStill(state: StepStatus, action: StateAction): Saga {
  const { trainingId, stepId } = action.payload;
  if ((yield* fetchStepState(trainingId, stepId)) === state) throw noEffectError(action);
}

function* sendState(action: StateAction): Saga {
  const { stepId, stepType, trainingId } = action.payload;
  if (SELF_REPORTING_STEPS.includes(stepType)) return;
  const isPending = stepType === STEP_LTI_PROVIDER || (yield* select(isPendingBySetting, stepId, stepType));
  const response = yield* api.post(`/userstepstates/UniqueUSS/${stepId}`, {
    state: isPending ? 'pending' : 'success',
    date: DateUtils.currentUtcMysqlDate(),
  });
  if (isBlank(response)) yield* failIfStill('notstarted', action);
  yield* put(refreshTraining(trainingId, { silent: true }));
}

function* completeState(action: StateAction): Saga {
  const { stepId, stepType, trainingId } = action.payload;
  if (!(yield* select(isPendingBySetting, stepId, stepType))) return;
  const current = yield* api.get<{ id?: Id; state?: string } | null>(
    `/userstepstates/getCurrentUserstepstateByStepId/${stepId}`,
    { iduser: yield* select(userIdSelector) },
  );
  if (isBlank(current)) return yield* failIfStill('pending', action);
  if (!current?.id) return;
  if (current.state !== 'success') {
    const response = yield* api.put(`/userstepstates/${current.id}`, { state: 'success' });
    if (isBlank(response)) yield* failIfStill('pending', action);
  }
  // The device may not know yet that an earlier request, or another device, has completed the step.
  yield* put(refreshTraining(trainingId, { silent: true }));
}

function* sendData({ payload: { stepId, name, value } }: ReturnType<typeof sendStepData>): Saga {
  yield* api.post(`/stepdatas/addStepData/${stepId}`, { name, value });
}

function* pingCollector(url: string, stepId: Id): Saga {
  const body = JSON.stringify({
    idstep: Number(stepId),
    iduser: Number(yield* select(userIdSelector)),
    referer: 'application',
    device: device.isTablet ? 'tablet' : 'mobile',
  });
  const headers = { Accept: 'application/json', 'Content-Type': 'application/json', ...NO_CACHE };
  const { status } = yield* call(sendRequest, url, { method: 'POST', headers, body });
  // A proxy answers 403 for a while, which would use up every queued ping.
  if (status === 403 || isTemporary(status)) throw new Error(`The collector returned ${status}`);
}

function* ping({ payload: { stepId } }: ReturnType<typeof updateSessionTime>): Saga {
  // Each production server has its own collector, and step and user ids of its own.
  const { SQS_TIME_URL } = getEnvSettings(undefined, yield* select(serverSelector));
  if (SQS_TIME_URL) yield* pingCollector(SQS_TIME_URL, stepId);
  else yield* api.post(`/stepdatas/updateSessionTime/${stepId}`);
}

const timer = (interval: number) =>
  openChannel(emit => {
    const id = setInterval(() => emit({}), interval);
    return () => clearInterval(id);
  });

function* runTicker({ payload: { stepId } }: ReturnType<typeof startSessionTimeTracking>): Saga {
  yield* race({
    ticks: forEachEvent(timer(PING_INTERVAL), () => put(updateSessionTime(stepId))),
    stop: take([stopSessionTimeTracking.type, clearStore.type]),
  });
}

function* startTracking({ payload }: ReturnType<typeof initStepTracking>): Saga {
  const { trainingId, stepId, stepType } = payload;
  if (yield* select(isStepTrackedSelector, stepId)) return;
  if (!(yield* select(createFlagSelector(STEP_FLAGS.contentShowing)))) return;
  if (yield* select(createFlagSelector(STEP_FLAGS.error))) return;

  yield* put(storeTrackedStep(stepId));
  yield* put(storeFlag(STEP_FLAGS.tracking, true));
  yield* put(sendUserstepstate(stepId, stepType, trainingId));
  yield* put(sendStepData(stepId, STEP_ACTIVITY, 'viewSmartphone'));
  // Otherwise the step screen starts the ticker when the app returns to the foreground.
  if (appState.current() === 'active') yield* put(startSessionTimeTracking(stepId));
}

function* stopTracking({ payload }: ReturnType<typeof stopStepTracking>): Saga {
  if (!(yield* select(isStepTrackedSelector, payload.stepId))) return;
  yield* put(storeFlag(STEP_FLAGS.tracking, false));
  yield* put(stopSessionTimeTracking());
}

export const stepTrackingSaga: WatcherList = [
  takeEvery(sendUserstepstate, resultSagaGenerator(silently(sendState))),
  takeEvery(updateUserstepstate, resultSagaGenerator(silently(completeState))),
  takeEvery(sendStepData, offlineSagaGenerator(silently(sendData))),
  takeEvery(updateSessionTime, offlineSagaGenerator(silently(ping))),
  takeLatest(startSessionTimeTracking, runTicker),
  takeLatest(initStepTracking, startTracking),
  takeLatest(stopStepTracking, stopTracking),
];
