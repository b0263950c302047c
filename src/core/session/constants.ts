/** The steps of the sign-in page. */
export const AUTH_SCREENS = {
  INPUT_STATE: 1,
  AUTH_STATE: 2,
  CLASSIC_AUTH_STATE: 3,
  REGISTRATION_STATE: 4,
  QRCODE_STATE: 5,
  CONFIRM_EMAIL_STATE: 6,
} as const;

export type AuthScreen = (typeof AUTH_SCREENS)[keyof typeof AUTH_SCREENS];

/** The backend's names for sign-in methods. */
export const AUTH_METHODS = {
  CLASSIC_AUTH: 'normal',
  SSO_AUTH: 'sso',
  TWO_AUTH: 'twoauth',
  DEEPLINK: 'deeplink',
  SIGNUP_ACTIVATED: 'signupactivated',
} as const;

export const FLAGS = {
  ACCEPT_TERMS_OF_USE_LOADING: 'ACCEPT_TERMS_OF_USE_LOADING',
  CHANGE_PASSWORD_LOADING: 'CHANGE_PASSWORD_LOADING',
  REGISTER_USER_LOADING: 'REGISTER_USER_LOADING',
  VALIDATE_SUBDOMAIN_LOADING: 'VALIDATE_SUBDOMAIN_LOADING',
  /** Holds the error message of the company step, if any. */
  VALIDATE_SUBDOMAIN_ERROR: 'VALIDATE_SUBDOMAIN_ERROR',
} as const;
