/*
 * Looks up a company's sign-in information and turns it into the look of the app and the values in
 * AuthSession. loadCompanyAuthInfos loads a company that is already known and reports failure as
 * false, while validateSubdomainSaga takes what the learner typed, asks one or two servers and
 * opens a sign-in screen or shows an error. Both prepare the look first, then check that the
 * session hasn't changed, and store the company after that check, so a slow response can't
 * overwrite a newer session.
 */
import { ApiClient } from '#/core/api/ApiClient';
import { type ServerList, valuesOf } from '#/core/api/values';
import { appCustomization } from '#/core/config/appCustomization';
import { debugConfig } from '#/core/config/debugConfig';
import { getEnvSettings } from '#/core/config/envSettings';
import type { Server } from '#/core/config/settings';
import { i18n } from '#/core/i18n/i18n';
import { partnerIdSelector } from '#/core/profile/profileSelectors';
import { setCurrentScreen, type validateSubdomain } from '#/core/session/authActions';
import { AuthSession, rememberSession } from '#/core/session/AuthSession';
import { AUTH_METHODS, AUTH_SCREENS, FLAGS } from '#/core/session/constants';
import { isConnectedSelector } from '#/core/store/connection';
import { call, delay, type Saga, put, race, select } from '#/core/store/effects';
import { isStartingSelector, storeFlag, withFlag } from '#/core/store/flags';
import {
  type CompanyCustomization,
  type Customization,
  fontSelector,
  formatCustomization,
  storeCustomizations,
} from '#/kit/theme/customization';
import { loadFont } from '#/kit/theme/fonts';

/** A company's public sign-in info. `message` lists its sign-in methods. */
type CompanyAuthInfos = {
  code: number;
  subdomain: string;
  sso_url?: string | null;
  message: ServerList<string>;
  front_url?: string | null;
  partnerId?: string | number | null;
  customization?: CompanyCustomization | null;
};

/**
 * Both are compared with the `code` field of the answer. Anything but FOUND counts as a failure;
 * NOT_FOUND merely selects a more precise error message.
 */
const FOUND = 200;
const NOT_FOUND = 201;
const FONT_TIME_LIMIT = 3000;

/**
 * The name becomes one path segment, so it is encoded: "a/b" is sent as "a%2Fb". `parameters` is
 * appended as it is, so it has to start with "&" and be encoded already.
 */
const askForInfos = (subdomain: string, server: Server | null, parameters = '') =>
  ApiClient.sendWithoutToken<CompanyAuthInfos | null>(
    'GET',
    `/mobiles/getCompanyAuthInfos/${encodeURIComponent(subdomain)}?customDomainFirst=1${parameters}`,
    null,
    null,
    server,
  );

/** A slow font keeps loading in the background. */
function* prepareLook(custom: CompanyCustomization | null | undefined): Saga<Customization> {
  const customization = formatCustomization(custom);
  // At start-up the stored font is already loading, and the navigator waits for it.
  if ((yield* select(isStartingSelector)) && customization.font === (yield* select(fontSelector)))
    return customization;
  yield* race({ loaded: call(loadFont, customization.font), timeout: delay(FONT_TIME_LIMIT) });
  return customization;
}

/**
 * Absent fields are written as null, so that nothing of a company remembered earlier remains. The
 * server and the partner are not set here; enterCompany adds them.
 */
const rememberCompany = ({ subdomain, sso_url, message, front_url }: CompanyAuthInfos) => {
  AuthSession.subdomain = subdomain;
  AuthSession.sso_url = sso_url ?? null;
  AuthSession.allowed_auths = valuesOf(message);
  AuthSession.front_url = front_url ?? null;
};

/** Never throws. Returns false if the company isn't found, the request fails or the session changed. */
export function* loadCompanyAuthInfos(
  subdomain: string | null = appCustomization.app.subdomain,
  server: Server | null = appCustomization.app.server,
): Saga<CompanyAuthInfos | false> {
  // Taken before the first wait, so that a change of session during the request or the font
  // loading is noticed.
  const isSameSession = rememberSession();
  try {
    const partnerId = yield* select(partnerIdSelector);
    const partner = partnerId ? `&partnerId=${encodeURIComponent(partnerId)}` : '';
    const infos = yield* call(askForInfos, subdomain ?? '', server, partner);
    if (infos?.code !== FOUND) return false;
    const look = yield* prepareLook(infos.customization);
    // Has to come after prepareLook, which can wait up to 3 seconds for a font. An earlier check
    // would miss a change of session during that wait.
    if (!isSameSession()) return false;
    yield* put(storeCustomizations(look));
    rememberCompany(infos);
    return infos;
  } catch {
    return false;
  }
}

function* findOwnCompany(): Saga {
  const infos = yield* loadCompanyAuthInfos();
  // Written after a success too, which clears the error of an earlier attempt.
  yield* put(storeFlag('COMPANY_AUTH_INFOS_ERROR', infos === false));
}

export const fetchCompanyAuthInfosSaga = () => withFlag('COMPANY_AUTH_INFOS_LOADING', findOwnCompany());

/**
 * The server travels with the answer because enterCompany has to remember which one knows the
 * company.
 */
type Answer = { infos: CompanyAuthInfos | null; server: Server };

/**
 * A failed request becomes an answer without infos instead of an exception, so findCompany can
 * still try the other server.
 */
function* validateSubdomainOnServer(subdomain: string, server: Server): Saga<Answer> {
  try {
    return { infos: yield* call(askForInfos, subdomain, server), server };
  } catch {
    return { infos: null, server };
  }
}

const isUnderDomainOf = (text: string, server: Server) =>
  text.includes(`.${getEnvSettings('production', server).FRONT_DOMAIN}`);

/** A full URL identifies the production server; a bare name has to be looked up. */
function* findCompany(text: string): Saga<Answer> {
  const isProduction = debugConfig.ENV === 'production';
  if (isProduction && !isUnderDomainOf(text, 'aws') && isUnderDomainOf(text, 'ovh')) {
    return yield* validateSubdomainOnServer(text, 'ovh');
  }
  const answer = yield* validateSubdomainOnServer(text, 'aws');
  // In production, a bare name such as "mellby" goes to aws first, and to ovh if aws fails or
  // answers with any code but 200. The second answer then replaces the first, also for the error
  // message. Outside production, aws alone is asked.
  const isElsewhere = isProduction && answer.infos?.code !== FOUND && !isUnderDomainOf(text, 'aws');
  return isElsewhere ? yield* validateSubdomainOnServer(text, 'ovh') : answer;
}

function* enterCompany(infos: CompanyAuthInfos, server: Server, look: Customization): Saga {
  rememberCompany(infos);
  AuthSession.server = server;
  AuthSession.partnerId = infos.partnerId ?? null;
  yield* put(storeCustomizations(look));
  // Reads the list that rememberCompany filled above, so that call has to come first.
  const hasSingleSignOn = AuthSession.allowed_auths.includes(AUTH_METHODS.SSO_AUTH);
  yield* put(setCurrentScreen(hasSingleSignOn ? AUTH_SCREENS.AUTH_STATE : AUTH_SCREENS.CLASSIC_AUTH_STATE));
}

/** The host of a pasted URL. Any other text is looked up as it was typed. */
const readAddress = (text: string) => /^\s*https?:\/\/(?:[^/?#]*@)?([^\s/?#:]+)/i.exec(text)?.[1] ?? text;

const showError = (message: string) => put(storeFlag(FLAGS.VALIDATE_SUBDOMAIN_ERROR, message));

export function* validateSubdomainSaga({ payload }: ReturnType<typeof validateSubdomain>): Saga {
  const isSameSession = rememberSession();
  try {
    // The texts of these two errors are not shown: the catch below replaces them with a general
    // message.
    if (!(yield* select(isConnectedSelector))) throw new Error('Not connected');
    if (!payload.subdomain) throw new Error('No subdomain provided');
    yield* showError('');
    yield* put(storeFlag(FLAGS.VALIDATE_SUBDOMAIN_LOADING, true));

    const { infos, server } = yield* findCompany(readAddress(payload.subdomain));
    const look = infos?.code === FOUND ? yield* prepareLook(infos.customization) : undefined;
    // A link may have signed the learner in meanwhile, which also cleared the flags.
    if (!isSameSession()) return;
    if (infos && look) yield* enterCompany(infos, server, look);
    else yield* showError(i18n.t(infos?.code === NOT_FOUND ? 'company_not_found' : 'something_went_wrong'));
  } catch {
    yield* showError(i18n.t('something_went_wrong'));
  }
  yield* put(storeFlag(FLAGS.VALIDATE_SUBDOMAIN_LOADING, false));
}
