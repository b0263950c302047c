import { ApiClient, isGranted, type TokenReply } from '#/core/api/ApiClient';
import { appCustomization } from '#/core/config/appCustomization';
import type { loginByToken, loginByUserAndPassDebug } from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { AUTH_METHODS } from '#/core/session/constants';
import { call, delay, type Saga } from '#/core/store/effects';
import { withFlag } from '#/core/store/flags';
import { metrics } from '#/kit/theme/metrics';
import { type Authorization, exchangeToken, toAuthorization } from '#/modules/signin';
import { loadCompanyAuthInfos } from '#/root/sagas/company';
import { completeLogin } from '#/root/sagas/login';

/** A white-label build rejects tokens of other companies. */
const isForeign = ({ subdomain }: TokenReply) => {
  const { whiteLabel, subdomain: ownSubdomain } = appCustomization.app;
  return whiteLabel && subdomain !== (AuthSession.subdomain ?? ownSubdomain);
};

/** Exchanges a one-time token for access and refresh tokens. Returns undefined on failure. */
export function* getAuthorizationByToken(token: string): Saga<Authorization | undefined> {
  if (!token) return undefined;
  try {
    const exchange = yield* call(exchangeToken, token);
    if (!exchange || isForeign(exchange.tokens)) return undefined;
    const { tokens, server } = exchange;
    const admitted = yield* call(ApiClient.canConnect, tokens, server);
    return isGranted(admitted) ? toAuthorization(tokens, server) : undefined;
  } catch {
    return undefined;
  }
}

function* signInByToken(token: string): Saga {
  const authorization = yield* getAuthorizationByToken(token);
  if (authorization) {
    yield* completeLogin({ ...authorization, method: AUTH_METHODS.DEEPLINK });
    yield* delay(metrics.NAVIGATION_TRANSITION_DURATION);
  }
}

export function* loginByTokenSaga({ payload: { token } }: ReturnType<typeof loginByToken>): Saga {
  if (token) yield* withFlag('DYNAMIC_LINK_SERVICE_LOADING', signInByToken(token));
}

/** For debugging only: no screen dispatches this. */
export function* loginByUserAndPassDebugSaga({ payload }: ReturnType<typeof loginByUserAndPassDebug>): Saga {
  const { subdomain, username, password, server } = payload;
  const infos = yield* loadCompanyAuthInfos(subdomain, server);
  if (!infos) return;
  const answer = yield* call(ApiClient.getAuthenticationToken, username, password, subdomain, server);
  if (!isGranted(answer)) return;
  yield* completeLogin({
    accessToken: answer.access_token,
    refreshToken: answer.refresh_token,
    subdomain,
    server,
    frontUrl: infos.front_url ?? null,
    method: AUTH_METHODS.CLASSIC_AUTH,
  });
}
