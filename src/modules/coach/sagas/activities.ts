import { debugConfig } from '#/core/config/debugConfig';
import { DateUtils } from '#/core/dates/DateUtils';
import { messageOf } from '#/core/errors';
import { currentLocaleSelector } from '#/core/i18n/localeStore';
import { accessTokenSelector } from '#/core/session/authenticationSelectors';
import { isConnectedSelector } from '#/core/store/connection';
import { call, type Saga, select } from '#/core/store/effects';
import type { Activity, DirectLineClient } from '#/platform/directLine/types';

import { learnerIdentitySelector } from '../selectors';

export type ActivityContent = Pick<Activity, 'type' | 'text' | 'name'>;

/** Logs the error's message only: activities carry the learner's access token. */
export const logBotFailure = (text: string, error: unknown) => {
  if (debugConfig.DEBUG_BOT) console.warn(text, messageOf(error));
};

/** Undefined unless a learner is signed in and their profile is known. */
export function* selectSender() {
  const from = yield* select(learnerIdentitySelector);
  const accessToken = yield* select(accessTokenSelector);
  return from && accessToken ? { from, accessToken } : undefined;
}

/** Returns whether the service accepted the activity. Reads the store before it first waits. */
export function* postWith(client: DirectLineClient, content: ActivityContent): Saga<boolean> {
  const sender = yield* selectSender();
  if (!sender || !(yield* select(isConnectedSelector))) return false;
  const activity = {
    ...content,
    from: sender.from,
    locale: yield* select(currentLocaleSelector),
    channelData: { oauthAccessToken: sender.accessToken, clientTimestamp: DateUtils.currentUtcMysqlDate() },
  };
  try {
    yield* call(() => client.postActivity(activity));
    return true;
  } catch (error) {
    logBotFailure('Unable to post to the bot', error);
    return false;
  }
}
