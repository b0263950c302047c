/*
 * Connects the session actions to the sagas that carry them out. With takeEvery, a new action
 * starts a run beside those still going; with takeLatest, it cancels the unfinished run for the
 * same action. Going back is simple enough to be handled here, from the previous screen in the
 * store.
 */
import {
  acceptTermsOfUse,
  changePassword,
  clearStore,
  dispatchLogin,
  fetchCompanyAuthInfos,
  goBack,
  handleLoginState,
  loginByToken,
  loginByUserAndPassDebug,
  logOut,
  registerUser,
  runChecksOnLogin,
  setCurrentScreen,
  validateSubdomain,
} from '#/core/session/authActions';
import { previousScreenSelector } from '#/core/session/authenticationSelectors';
import { startNewSession } from '#/core/session/AuthSession';
import { call, type Saga, put, select, takeEvery, takeLatest, type WatcherList } from '#/core/store/effects';
import { fetchCompanyAuthInfosSaga, validateSubdomainSaga } from '#/root/sagas/company';
import { handleLoginStateSaga } from '#/root/sagas/login';
import { logOutSaga } from '#/root/sagas/logout';
import { acceptTermsOfUseSaga, changePasswordSaga, runChecksOnLoginSaga } from '#/root/sagas/nextScreens';
import { registerUserSaga } from '#/root/sagas/registration';
import { dispatchLoginSaga } from '#/root/sagas/startUp';
import { loginByTokenSaga, loginByUserAndPassDebugSaga } from '#/root/sagas/tokenLogin';

/**
 * Does nothing if the store holds no previous screen.
 */
function* goBackSaga(): Saga {
  const screen = yield* select(previousScreenSelector);
  if (screen) yield* put(setCurrentScreen(screen));
}

/**
 * Sign-ins use takeEvery, so an older one keeps running when another starts. Code that waits for a
 * response therefore has to check that its session is still current, as loadCompanyAuthInfos does.
 * For validateSubdomain, takeLatest drops the look-up of a name that the learner has since
 * replaced.
 */
export const loginSagas: WatcherList = [
  takeEvery(clearStore, () => call(startNewSession)),
  takeEvery(handleLoginState, handleLoginStateSaga),
  takeEvery(loginByToken, loginByTokenSaga),
  takeEvery(dispatchLogin, dispatchLoginSaga),
  takeEvery(logOut, logOutSaga),
  takeEvery(goBack, goBackSaga),
  takeEvery(fetchCompanyAuthInfos, fetchCompanyAuthInfosSaga),
  takeLatest(acceptTermsOfUse, acceptTermsOfUseSaga),
  takeLatest(changePassword, changePasswordSaga),
  takeLatest(loginByUserAndPassDebug, loginByUserAndPassDebugSaga),
  takeLatest(registerUser, registerUserSaga),
  takeLatest(runChecksOnLogin, runChecksOnLoginSaga),
  takeLatest(validateSubdomain, validateSubdomainSaga),
];
