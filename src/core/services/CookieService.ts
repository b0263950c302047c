import { cookies } from '#/platform/cookies';
import { device } from '#/platform/device';

/** Web views on iOS 11 and older can't share cookies, so cookies are off there. */
const USE_COOKIES = device.system !== 'ios' || parseInt(device.systemVersion, 10) > 11;

export const CookieService = {
  USE_COOKIES,

  /** Always calls `done`: the sign-in page must open even if clearing fails. */
  clearCookies(done?: () => void): void {
    if (!USE_COOKIES) {
      done?.();
      return;
    }
    cookies
      .clearAll()
      .catch((error: unknown) => console.warn('Failed to clear the cookies', error))
      // Hermes calls the argument of `finally` even when it is undefined.
      .finally(() => done?.());
  },
};
