import { createAction } from '@reduxjs/toolkit';

import type { UploadType } from '#/core/profile/constants';
import type { CustomFields } from '#/core/profile/customFields';
import type {
  PasswordUpdateForm,
  ProfileEdits,
  ProfileUpdateForm,
  UpdatedUser,
  UserProfile,
} from '#/core/profile/profileTypes';
import { noPayload } from '#/core/store/noPayload';

export const FLAGS = {
  FETCH_PROFILE_LOADING: 'profil/fetch-profile_LOADING',
  FETCH_PROFILE_ERROR: 'profil/fetch-profile_ERROR',
  FETCH_COMPANY_LANGUAGES_LOADING: 'profil/fetch-company-languages_LOADING',
  FETCH_COMPANY_LANGUAGES_ERROR: 'profil/fetch-company-languages_ERROR',
  UPDATE_USER_LOADING: 'profil/update-user_LOADING',
  UPDATE_PASSWORD_LOADING: 'profil/update-password_LOADING',
} as const;

export const fetchProfile = createAction('FETCH_PROFILE');
export const refreshProfile = createAction('REFRESH_PROFILE');
export const refreshProfileSilently = createAction('REFRESH_PROFILE_SILENTLY');

export const storeProfile = createAction(
  'STORE_PROFILE',
  (
    id: UserProfile['id'],
    displayName: UserProfile['displayName'],
    username: UserProfile['username'],
    firstname: UserProfile['firstname'],
    lastname: UserProfile['lastname'],
    img: UserProfile['img'],
    hidebexa: UserProfile['hidebexa'],
    certificates: UserProfile['certificates'],
    groups: UserProfile['groups'],
    statistics: UserProfile['statistics'],
    roles: UserProfile['roles'],
    objectives: UserProfile['objectives'],
    documents: UserProfile['documents'],
    lastbotdatechange: UserProfile['lastbotdatechange'],
    timezone: UserProfile['timezone'],
    description: UserProfile['description'],
    phonenumber: UserProfile['phonenumber'],
    email: UserProfile['email'],
    timeZones: UserProfile['timeZones'],
    partnerId: UserProfile['partnerId'],
    idrole: UserProfile['idrole'],
    roleName: UserProfile['roleName'],
    roleNewName: UserProfile['roleNewName'],
  ) => ({
    payload: {
      id,
      displayName,
      username,
      firstname,
      lastname,
      img,
      hidebexa,
      certificates,
      groups,
      statistics,
      roles,
      objectives,
      documents,
      lastbotdatechange,
      timezone,
      description,
      phonenumber,
      email,
      timeZones,
      partnerId,
      idrole,
      roleName,
      roleNewName,
    },
  }),
);

export const removeImageCache = createAction('REMOVE_IMAGES_CACHE', noPayload);
export const refreshTerms = createAction('REFRESH_TERMS', noPayload);
export const updateLastLoginDate = createAction('UPDATE_LAST_LOGIN_DATE', noPayload);

export const updateProfileImage = createAction('UPDATE_PROFILE_IMAGE', (uploadType: UploadType) => ({
  payload: { uploadType },
}));
export const storeProfileImage = createAction('STORE_PROFILE_IMAGE', (img: string) => ({ payload: { img } }));

export const updateLastBotDateChange = createAction('profil/update-last-bot-date-change', () => ({
  payload: {},
}));
export const storeLastBotDateChange = createAction('profil/store-last-bot-date-change', (date: string) => ({
  payload: { date },
}));

export const requestAccountDeletion = createAction('profile/request-account-deletion', () => ({
  payload: {},
}));

export const openCertificate = createAction('profile/open-certificate', (id: number, url: string) => ({
  payload: { id, url },
}));

export const fetchCustomUserInfo = createAction('profile/fetch-custom-user-information', () => ({
  payload: {},
}));
export const storeCustomFields = createAction(
  'profile/store-custom-fields',
  (customfields: CustomFields) => ({
    payload: { customfields },
  }),
);

/** The edit form has opened with the `unsavedEdits`, if there are any. */
export const startProfileEdit = createAction('profile/start-edit');

/** The edits are kept until the server has accepted the form. */
export const updateUser = createAction(
  'profile/update-user-profile',
  (form: ProfileUpdateForm, edits?: ProfileEdits) => ({ payload: { form, edits } }),
);
export const storeUpdatedUser = createAction('profile/store-updated-user', (user: UpdatedUser) => ({
  payload: { user },
}));

export const updatePassword = createAction('profile/update-password', (form: PasswordUpdateForm) => ({
  payload: { form },
}));
