import { i18n } from '#/core/i18n/i18n';
import { ToastService } from '#/core/services/ToastService';
import { rememberSession } from '#/core/session/AuthSession';
import { isConnectedSelector } from '#/core/store/connection';
import { call, put, type Saga, select } from '#/core/store/effects';
import { type FlagName, storeFlag } from '#/core/store/flags';

/** Logs `message` and shows the generic error toast. */
export const reportFailure = (message: string, error?: unknown) => {
  console.warn(message, error);
  ToastService.showError(i18n.t('something_went_wrong'));
};

/** Runs the saga and reports its failure, unless the learner has signed out. Returns whether it succeeded. */
export function* withFailureToast(message: string, saga: Saga<unknown>): Saga<boolean> {
  const isSameSession = rememberSession();
  try {
    yield* call(() => saga);
    return true;
  } catch (error) {
    if (isSameSession()) reportFailure(message, error);
    return false;
  }
}

/** Runs the saga and only logs its failure. Returns whether it succeeded. */
export function* withFailureWarning(message: string, saga: Saga<unknown>): Saga<boolean> {
  try {
    yield* call(() => saga);
    return true;
  } catch (error) {
    console.warn(message, error);
    return false;
  }
}

/** Runs the saga, then clears the flag on success or sets it on failure. Returns whether it succeeded. */
export function* withErrorFlag(flag: FlagName, saga: Saga<unknown>): Saga<boolean> {
  try {
    yield* call(() => saga);
    yield* put(storeFlag(flag, false));
    return true;
  } catch (error) {
    console.warn(flag, error);
    yield* put(storeFlag(flag, true));
    return false;
  }
}

/** Online, `withErrorFlag`. Offline the saga is skipped, and it is an error only if nothing is stored to show. */
export function* fetchOrUseStored(errorFlag: FlagName, isStored: boolean, saga: Saga<unknown>): Saga {
  if (yield* select(isConnectedSelector)) yield* withErrorFlag(errorFlag, saga);
  else yield* put(storeFlag(errorFlag, !isStored));
}

/**
 * For a refresh that the learner didn't ask for: skipped offline, and a failure is only logged. A success also ends the
 * error of an earlier load.
 */
export function* refreshSilently(errorFlag: FlagName, saga: Saga<unknown>): Saga {
  if (!(yield* select(isConnectedSelector))) return;
  const isRefreshed = yield* withFailureWarning(`A silent refresh failed (${errorFlag})`, saga);
  if (isRefreshed) yield* put(storeFlag(errorFlag, false));
}

/** Offline, sets the error flag instead of running the saga. */
export function* whenOnline(errorFlag: FlagName, saga: Saga<unknown>): Saga {
  if (yield* select(isConnectedSelector)) yield* saga;
  else yield* put(storeFlag(errorFlag, true));
}
