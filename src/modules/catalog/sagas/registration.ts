import { api } from '#/core/api/api';
import { i18n } from '#/core/i18n/i18n';
import { userIdSelector } from '#/core/profile/profileSelectors';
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
  isSessionRegistrationTypeSelector,
  proposeSessionsSelector,
  registrationStatusSelector,
  trainingPrerequisitesSelector,
} from '../selectors/registration';
import {
  arePendingSessionsOfferedSelector,
  areValidatedSessionsOfferedSelector,
} from '../selectors/switches';
import { fetchTraining, refetchAfterWrite } from './training';

type RegisterAction = ReturnType<typeof registerToTraining>;
type OptionsAction = ReturnType<typeof registerToTrainingWithOptions>;

const subscribe = (trainingId: number, options?: object) =>
  api.get(`/trainings/Quillstore/quillstoreSubscription/${trainingId}`, { by: 'user', ...options });

function* announceRegistration(trainingId: number): Saga {
  const isPending = (yield* select(registrationStatusSelector, trainingId)) === REGISTRATION_STATUS.PENDING;
  ToastService.showSuccess(i18n.t(isPending ? 'user_pending_approval' : 'user_registered'));
}

/** The response to a subscription says nothing, so only the refetched training can tell that it failed. */
function* confirmRegistration(trainingId: number): Saga {
  const isRefetched = yield* refetchAfterWrite(trainingId);
  if (isRefetched && !(yield* select(registrationStatusSelector, trainingId)))
    throw new Error('The registration was not recorded');
  yield* announceRegistration(trainingId);
}

function* fetchUpcomingSessions(trainingId: number) {
  const { upComingSession } = yield* api.get<{ upComingSession?: UpcomingSessionResponse[] }>(
    `/sessions/TrainingBoard/getAllSessionFromTraining/${trainingId}`,
  );
  const hiddenStates: string[] = [];
  if (!(yield* select(arePendingSessionsOfferedSelector))) hiddenStates.push(SESSION_STATES.PENDING);
  if (!(yield* select(areValidatedSessionsOfferedSelector))) hiddenStates.push(SESSION_STATES.VALIDATED);
  return formatUpcomingSessions(upComingSession ?? [], hiddenStates);
}

function* fetchChoices(trainingId: number): Saga<RegistrationChoices> {
  const choices: RegistrationChoices = {};
  if (yield* select(isSessionRegistrationTypeSelector, trainingId)) {
    choices.trainingSessions = formatTrainingSessions(
      yield* api.get<TrainingSessionResponse[] | null>(`/trainingsessions/getTrainingSessions/${trainingId}`),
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
  if (yield* select(registrationStatusSelector, trainingId)) return yield* announceRegistration(trainingId);
  if ((yield* select(trainingPrerequisitesSelector, trainingId))?.areDone !== true)
    return setShowPrerequisitesDialog(true);

  const choices = yield* fetchChoices(trainingId);
  if (Object.keys(choices).length > 0) {
    yield* put(storeTraining(trainingId, choices));
    return setShowRegistrationDialog(true);
  }
  yield* subscribe(trainingId);
  yield* confirmRegistration(trainingId);
}

export const registerToTrainingSaga = ({ payload }: RegisterAction) =>
  withFlag(
    getTrainingFlagKey('REGISTER_LOADING', payload.trainingId),
    withFailureToast('Failed to register for a training', register(payload)),
  );

function* registerWithOptions(options: OptionsAction['payload']): Saga {
  const { trainingId, trainingSession, physicalSessions, sessionGroupId } = options;
  if (sessionGroupId) {
    const users = yield* select(userIdSelector);
    yield* api.post(`/users/addUserToTraining/${trainingId}`, { 'sessiongroup[]': sessionGroupId, users });
  } else {
    const sessions = Object.entries(physicalSessions).map(([moduleId, id]) => [
      `modulesession-${moduleId}`,
      id,
    ]);
    yield* subscribe(trainingId, { ts: trainingSession, ...Object.fromEntries(sessions) });
  }
  options.setShowRegistrationDialog(false);
  yield* confirmRegistration(trainingId);
}

export function* registerToTrainingWithOptionsSaga({ payload }: OptionsAction): Saga {
  if (!(yield* select(isConnectedSelector))) return;
  yield* withFlag(
    getTrainingFlagKey('REGISTER_WITH_OPTIONS_LOADING', payload.trainingId),
    withFailureToast('Failed to register for a training', registerWithOptions(payload)),
  );
}
