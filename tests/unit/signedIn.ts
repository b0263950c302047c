import { fetchCompanyInfos } from '#/core/company/companyInfosSagas';
import { storeFrontUrl, storeServer, storeSubdomain, storeTokens } from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { all, put, type WatcherList } from '#/core/store/effects';
import { storeFlag } from '#/core/store/flags';
import { fetchProfile } from '#/modules/profile';
import { loadCompanyAuthInfos } from '#/root/sagas/company';
import { watcherLists } from '#/root/store/rootSaga';

import { startStore } from './runningStore';
import { signIn } from './sandbox';

const SUBDOMAIN = 'tindral';

/** Without start-up and sign-out, which open sockets and navigate on their own, and without image downloads. */
const featureWatchers = Object.values({ ...watcherLists, loginSagas: [], mediaDownloadSaga: [] }).flat();

let stopWatchers: (() => void) | undefined;
afterEach(() => stopWatchers?.());

interface SignInOptions {
  username?: string;
  watchers?: WatcherList;
}

/** The store of a learner who is signed in to the sandbox, with company settings and profile loaded. */
export const startSignedIn = async ({ username, watchers = featureWatchers }: SignInOptions = {}) => {
  stopWatchers?.();
  AuthSession.subdomain = SUBDOMAIN;
  const tokens = await signIn(username);
  const running = startStore();
  stopWatchers = running.run(() => all(watchers.map(watcher => watcher()))).cancel;

  await running.run(function* () {
    yield* put(storeServer('aws'));
    yield* put(storeSubdomain(SUBDOMAIN));
    yield* put(storeTokens(tokens));
    yield* loadCompanyAuthInfos(SUBDOMAIN, 'aws');
    yield* put(storeFrontUrl(AuthSession.front_url));
    yield* fetchCompanyInfos();
    yield* fetchProfile(false);
    yield* put(storeFlag('APP_DISPATCH_LOADING', false));
  }).result;
  return running;
};
