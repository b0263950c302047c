import { CommonActions } from '@react-navigation/native';

import { api } from '#/core/api/api';
import { isVerdict } from '#/core/api/ApiClient';
import { i18n } from '#/core/i18n/i18n';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { navigationRef, NavigationService } from '#/core/navigation/NavigationService';
import type { PendingSignature, SignatureParent } from '#/core/navigation/routes';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { ToastService } from '#/core/services/ToastService';
import { isConnectedSelector } from '#/core/store/connection';
import { delay, put, type Saga, select } from '#/core/store/effects';
import { reportFailure, withFailureToast } from '#/core/store/failures';
import { fetchInTime } from '#/core/store/fetchInTime';
import { withFlag } from '#/core/store/flags';
import { metrics } from '#/kit/theme/metrics';
import { type Id, refreshTraining } from '#/modules/learning';

import type { checkPendingSignature, saveSignature } from '../actions';
import { getSignaturesFlagKey } from '../constants';
import { formatPendingSignature, type PendingSignatureResponse } from '../formatters';
import { attendedSessionsSelector, isRemoteSignatureActivatedSelector } from '../selectors';

type Signature = ReturnType<typeof saveSignature>['payload'];

/** Null when no signature is awaited. Throws when the request fails. */
function* getPendingSignature(sessionId: Id): Saga<PendingSignature | null> {
  if (!(yield* select(isRemoteSignatureActivatedSelector))) return null;
  const response = yield* api.get<PendingSignatureResponse | null>(
    `/sessions/getPendingSignatureInfoForSession/${sessionId}`,
  );
  if (!response || Object.keys(response).length === 0) return null;
  // A sheet without a salt could be neither signed nor left.
  if (response.salt == null) throw new Error('The pending signature has no salt');
  return formatPendingSignature(response, sessionId);
}

/** Like `getPendingSignature`, but null when the server refuses to tell, and undefined when the request fails. */
function* lookUpSignature(sessionId: Id): Saga<PendingSignature | null | undefined> {
  try {
    return yield* getPendingSignature(sessionId);
  } catch (error) {
    console.warn('Failed to look up a pending signature', error);
    // A learner who was withdrawn from the session has nothing left to sign.
    return isVerdict(error) ? null : undefined;
  }
}

const openSheet = (pendingSignature: PendingSignature, parentScreen: SignatureParent) =>
  NavigationService.replace('SignAttendanceSheet', { pendingSignature, parentScreen });

function* returnTo({ routeName, routeParams }: SignatureParent): Saga {
  NavigationService.replace(routeName, routeParams);
  // The signature may have unlocked the next element.
  if ('trainingId' in routeParams) yield* put(refreshTraining(routeParams.trainingId, { silent: true }));
}

function* canLookUp(): Saga<boolean> {
  return (yield* select(isConnectedSelector)) && (yield* select(isRemoteSignatureActivatedSelector));
}

/** Replaces the asking screen, if it is still on top, with the sheet of the first session that awaits one. */
export function* openPendingSignature(parentScreen: SignatureParent, isOnTop: () => boolean): Saga {
  if (!(yield* canLookUp())) return;
  for (const sessionId of yield* select(attendedSessionsSelector, parentScreen)) {
    const pendingSignature = yield* lookUpSignature(sessionId);
    if (pendingSignature === undefined || !isOnTop()) return;
    if (pendingSignature) {
      openSheet(pendingSignature, parentScreen);
      // Keeps the caller's loader up while its screen slides away.
      yield* delay(metrics.NAVIGATION_TRANSITION_DURATION);
      return;
    }
  }
}

export function* checkPendingSignatureSaga({ payload }: ReturnType<typeof checkPendingSignature>): Saga {
  if (!(yield* canLookUp())) return;
  const { sessionId, navigationParams } = payload;
  const isOnTop = rememberRoute();
  const check = () => openPendingSignature(navigationParams, isOnTop);
  yield* withFlag(getSignaturesFlagKey('FETCH_LOADING', sessionId), fetchInTime(check));
}

function* postSignature({
  signatureBase64,
  salt,
  sessionId,
  sessionSubscriptionId,
  period,
}: Signature): Saga {
  const response = yield* api.post<{ id?: Id } | null>('/sessionsignatures/postSignatureNoAuth', {
    data: {
      signature: signatureBase64,
      salt,
      iduser: yield* select(userIdSelector),
      idsession: sessionId,
      idsessionsubscription: sessionSubscriptionId,
      period,
    },
  });
  if (!response?.id) throw new Error('The signature was not recorded');
}

/** The sheet has no way back, so it closes when the server no longer requires a signature. */
function* recoverFromFailure({ sessionId, period, parentScreen }: Signature, isOnTop: () => boolean): Saga {
  const pendingSignature = yield* lookUpSignature(sessionId);
  if (pendingSignature === undefined || !isOnTop()) return;
  if (!pendingSignature) yield* returnTo(parentScreen);
  else if (String(pendingSignature.period) !== String(period)) openSheet(pendingSignature, parentScreen);
  // Same screen, so the drawing stays; only the salt is new.
  else navigationRef.dispatch(CommonActions.setParams({ pendingSignature }));
}

function* sign(signature: Signature, isOnTop: () => boolean): Saga {
  const isRecorded = yield* withFailureToast('Failed to save a signature', postSignature(signature));
  if (!isRecorded) return yield* recoverFromFailure(signature, isOnTop);

  const next = yield* lookUpSignature(signature.sessionId);
  if (isOnTop() && next) {
    openSheet(next, signature.parentScreen);
  } else if (isOnTop()) {
    yield* returnTo(signature.parentScreen);
    yield* delay(metrics.NAVIGATION_TRANSITION_DURATION);
  }
  ToastService.showSuccess(i18n.t('signature_saved_successfully'));
}

export function* saveSignatureSaga({ payload }: ReturnType<typeof saveSignature>): Saga {
  if (!(yield* select(isConnectedSelector))) {
    ToastService.showError(i18n.t('no_connection'));
  } else if (!(yield* select(isRemoteSignatureActivatedSelector))) {
    reportFailure('Remote signature is switched off');
    yield* returnTo(payload.parentScreen);
  } else {
    yield* withFlag(getSignaturesFlagKey('SAVE_LOADING', payload.sessionId), sign(payload, rememberRoute()));
  }
}
