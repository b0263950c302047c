import { fetchCompanyAuthInfosSaga, validateSubdomainSaga } from '#/core/root/companyFlows';
import { handleLoginStateSaga } from '#/core/root/loginFlow';
import { logOutSaga } from '#/core/root/logoutFlow';
import { acceptTermsOfUseSaga, changePasswordSaga, runChecksOnLoginSaga } from '#/core/root/nextScreensFlows';
import { registerUserSaga } from '#/core/root/registrationFlow';
import { dispatchLoginSaga } from '#/core/root/startUpFlow';
import { loginByTokenSaga, loginByUserAndPassDebugSaga } from '#/core/root/tokenLoginFlows';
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
import { call, type Flow, put, select, takeEvery, takeLatest, type WatcherList } from '#/core/store/effects';

function* goBackSaga(): Flow {
  const screen = yield* select(previousScreenSelector);
  if (screen) yield* put(setCurrentScreen(screen));
}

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
