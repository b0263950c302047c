import { cookies } from '#/platform/cookies';
import { device } from '#/platform/device';

/** The web views of iOS 11 and older cannot share their cookies, so they keep none. */
const USE_COOKIES = device.system !== 'ios' || parseInt(device.systemVersion, 10) > 11;

export const CookieService = {
  USE_COOKIES,

  /** Calls `done` in any case: a sign-in page must open even when its old cookies would not go. */
  clearCookies(done?: () => void): void {
    if (!USE_COOKIES) {
      done?.();
      return;
    }
    cookies
      .clearAll()
      .catch((error: unknown) => console.warn('Failed to clear the cookies', error))
      .finally(done);
  },
};
