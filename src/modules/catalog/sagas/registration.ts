import { api } from '#/core/api/api';
import { type ServerList, valuesOf } from '#/core/api/values';
import { i18n } from '#/core/i18n/i18n';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { isBlank, isRecord } from '#/core/records';
import { ToastService } from '#/core/services/ToastService';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select } from '#/core/store/effects';
import { withFailureToast } from '#/core/store/failures';
import { withFlag } from '#/core/store/flags';

import { type registerToTraining, type registerToTrainingWithOptions, storeTraining } from '../actions';
import { REGISTRATION_STATUS, SESSION_STATES, getTrainingFlagKey } from '../constants';
import {
  formatTrainingSessions,
  formatUpcomingSessions,
  type RegistrationChoices,
  type TrainingSessionResponse,
  type UpcomingSessionResponse,
} from '../formatters/sessions';
import {
  isRegisteredSelector,
  isSessionRegistrationTypeSelector,
  proposeSessionsSelector,
  registrationStatusSelector,
  trainingPrerequisitesSelector,
} from '../selectors/registration';
import {
  arePendingSessionsOfferedSelector,
  areValidatedSessionsOfferedSelector,
} from '../selectors/switches';
import { fetchTraining, loadTrainingPage, refetchQuietly, writeOrConfirm } from './training';

type RegisterAction = ReturnType<typeof registerToTraining>;
type OptionsAction = ReturnType<typeof registerToTrainingWithOptions>;

const subscribe = (trainingId: number, options?: object) =>
  api.get(`/trainings/Quillstore/quillstoreSubscription/${trainingId}`, { by: 'user', ...options });

function* announceRegistration(trainingId: number): Saga {
  const isPending = (yield* select(registrationStatusSelector, trainingId)) === REGISTRATION_STATUS.PENDING;
  ToastService.showSuccess(i18n.t(isPending ? 'user_pending_approval' : 'user_registered'));
}

const isRefused = (response: unknown) =>
  response === false || (isRecord(response) && 'success' in response && !response.success);

/** The refetched training may have no status yet, so that alone doesn't mean that the registration failed. */
function* confirmRegistration(trainingId: number, response: unknown): Saga {
  const isRefetched = yield* refetchQuietly(trainingId);
  const hasStatus = Boolean(yield* select(registrationStatusSelector, trainingId));
  const isRegistered = yield* select(isRegisteredSelector, trainingId);
  if ((isRefused(response) && !isRegistered) || (isRefetched && isBlank(response) && !hasStatus))
    throw new Error('The registration was not recorded');
  // Otherwise the page would still offer to register.
  if (!isRefetched) yield* loadTrainingPage(trainingId);
  yield* announceRegistration(trainingId);
}

function* fetchUpcomingSessions(trainingId: number) {
  const { upComingSession } = yield* api.get<{ upComingSession?: ServerList<UpcomingSessionResponse> }>(
    `/sessions/TrainingBoard/getAllSessionFromTraining/${trainingId}`,
  );
  const hiddenStates: string[] = [];
  if (!(yield* select(arePendingSessionsOfferedSelector))) hiddenStates.push(SESSION_STATES.PENDING);
  if (!(yield* select(areValidatedSessionsOfferedSelector))) hiddenStates.push(SESSION_STATES.VALIDATED);
  return formatUpcomingSessions(valuesOf(upComingSession), hiddenStates);
}

function* fetchChoices(trainingId: number): Saga<RegistrationChoices> {
  const choices: RegistrationChoices = {};
  if (yield* select(isSessionRegistrationTypeSelector, trainingId)) {
    choices.trainingSessions = formatTrainingSessions(
      yield* api.get<ServerList<TrainingSessionResponse>>(
        `/trainingsessions/getTrainingSessions/${trainingId}`,
      ),
    );
  }
  if (yield* select(proposeSessionsSelector, trainingId)) {
    choices.upComingSessions = yield* fetchUpcomingSessions(trainingId);
  }
  return choices;
}

function* register({
  trainingId,
  setShowPrerequisitesDialog,
  setShowRegistrationDialog,
}: RegisterAction['payload']): Saga {
  yield* fetchTraining(trainingId);
  if (yield* select(isRegisteredSelector, trainingId)) return yield* announceRegistration(trainingId);
  if ((yield* select(trainingPrerequisitesSelector, trainingId))?.areDone !== true)
    return setShowPrerequisitesDialog(true);

  const choices = yield* fetchChoices(trainingId);
  if (Object.keys(choices).length > 0) {
    yield* put(storeTraining(trainingId, choices));
    return setShowRegistrationDialog(true);
  }
  const response = yield* writeOrConfirm(trainingId, subscribe(trainingId), isRegisteredSelector);
  yield* confirmRegistration(trainingId, response);
}

export const registerToTrainingSaga = ({ payload }: RegisterAction) =>
  withFlag(
    getTrainingFlagKey('REGISTER_LOADING', payload.trainingId),
    withFailureToast('Failed to register for a training', register(payload)),
  );

function* sendChoices({
  trainingId,
  trainingSession,
  physicalSessions,
  sessionGroupId,
}: OptionsAction['payload']): Saga<unknown> {
  if (sessionGroupId) {
    const users = yield* select(userIdSelector);
    const fields = { 'sessiongroup[]': sessionGroupId, users };
    return yield* api.post(`/users/addUserToTraining/${trainingId}`, fields);
  }
  const sessions = Object.entries(physicalSessions).map(([moduleId, id]) => [
    `modulesession-${moduleId}`,
    id,
  ]);
  return yield* subscribe(trainingId, { ts: trainingSession, ...Object.fromEntries(sessions) });
}

function* registerWithOptions(options: OptionsAction['payload']): Saga {
  const response = yield* writeOrConfirm(options.trainingId, sendChoices(options), isRegisteredSelector);
  options.setShowRegistrationDialog(false);
  yield* confirmRegistration(options.trainingId, response);
}

export function* registerToTrainingWithOptionsSaga({ payload }: OptionsAction): Saga {
  if (!(yield* select(isConnectedSelector))) return;
  yield* withFlag(
    getTrainingFlagKey('REGISTER_WITH_OPTIONS_LOADING', payload.trainingId),
    withFailureToast('Failed to register for a training', registerWithOptions(payload)),
  );
}
