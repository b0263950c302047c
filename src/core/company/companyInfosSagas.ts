/*
 * Fetches the company's data into the store, at most once a day when started through
 * refreshCompanyInfos. That saga checks a running flag on AuthSession and the stored date, then
 * hands over to fetchCompanyInfos, which makes neither check when run directly.
 */
import { ApiClient } from '#/core/api/ApiClient';
import { type CompanyInfosState, storeCompanyInfos } from '#/core/company/companyInfos';
import { lastFetchDateSelector } from '#/core/company/companySettingsSelectors';
import { serverSelector, subdomainSelector } from '#/core/session/authenticationSelectors';
import { AuthSession, rememberSession } from '#/core/session/AuthSession';
import { call, type Saga, put, select } from '#/core/store/effects';

type CompanyInfosReply = Partial<Omit<CompanyInfosState, 'lastFetchDate'>>;

const ONE_DAY = 86_400_000;

export function* fetchCompanyInfos(): Saga {
  const isSameSession = rememberSession();
  // Set before the first yield, so a refresh that starts during the request sees it and returns.
  AuthSession.is_company_infos_fetching = true;
  try {
    const subdomain = yield* select(subdomainSelector);
    const server = yield* select(serverSelector);
    const { company, infos, plans, versions, settings, ldaps } = yield* call(
      ApiClient.sendWithoutToken<CompanyInfosReply>,
      'GET',
      '/companies/getCompanyInfos',
      null,
      subdomain,
      server,
    );
    // Has to precede the put, or a late reply would fill the next user's store.
    if (!isSameSession()) throw new Error('The user has changed');
    // Storing an empty reply would erase the data and stamp a date that holds off the next refresh
    // for a day.
    if (![company, infos, plans, versions, settings, ldaps].some(Boolean)) throw new Error('Empty response');
    yield* put(
      storeCompanyInfos(
        company ?? null,
        infos ?? null,
        plans ?? null,
        versions ?? null,
        settings ?? null,
        ldaps ?? null,
      ),
    );
  } catch {
    throw new Error('Could not get company infos');
  } finally {
    // After a change of user the flag may belong to the new session's fetch, so it is left alone.
    if (isSameSession()) AuthSession.is_company_infos_fetching = false;
  }
}

/** Refetches at most once a day. Doesn't wait for a fetch that is already running. */
export function* refreshCompanyInfos(): Saga {
  if (AuthSession.is_company_infos_fetching) return;
  const lastFetchDate = yield* select(lastFetchDateSelector);
  if (lastFetchDate === null || Date.now() - lastFetchDate > ONE_DAY) yield* fetchCompanyInfos();
}
