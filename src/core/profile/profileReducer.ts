import { createReducer } from '@reduxjs/toolkit';

import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import type { CustomField, CustomFields, CustomFieldValue } from '#/core/profile/customFields';
import {
  startProfileEdit,
  storeCustomFields,
  storeLastBotDateChange,
  storeProfile,
  storeProfileImage,
  storeUpdatedUser,
  updateUser,
} from '#/core/profile/profileActions';
import type { ProfileEdits, UserProfile } from '#/core/profile/profileTypes';

type ProfileState = UserProfile & {
  /** Null until a profile was fetched. */
  lastFetchDate: number | null;
  customfields?: CustomFields;
  /** From the last form that was sent, unless the server has accepted it. */
  unsavedEdits?: ProfileEdits;
};

const initialState: ProfileState = {
  id: null,
  partnerId: null,
  lastFetchDate: null,
  displayName: '',
  username: '',
  firstname: '',
  lastname: '',
  hidebexa: true,
  img: null,
  certificates: [],
  groups: [],
  statistics: {},
  roles: {},
  customfields: {},
  idrole: null,
  roleName: '',
  roleNewName: '',
};

/** The backend's display form of the value. */
const displayValue = ({ type, options }: CustomField, value: CustomFieldValue) => {
  if (type === 'dropdown') return options?.[String(value)]?.label ?? '';
  if (type === 'date') return DateUtils.formatFromIsoDate(value, i18n.t('date_day_format'));
  return String(value);
};

export const profileReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeProfile, (state, { payload }) => ({ ...state, ...payload, lastFetchDate: Date.now() }))
    .addCase(storeProfileImage, (state, { payload }) => {
      state.img = payload.img;
    })
    .addCase(storeLastBotDateChange, (state, { payload }) => {
      state.lastbotdatechange = payload.date;
    })
    .addCase(storeCustomFields, (state, { payload }) => {
      state.customfields = payload.customfields;
    })
    .addCase(startProfileEdit, state => {
      delete state.unsavedEdits;
    })
    .addCase(updateUser, (state, { payload }) => {
      state.unsavedEdits = payload.edits;
    })
    .addCase(storeUpdatedUser, (state, { payload }) => {
      delete state.unsavedEdits;
      const { email, firstname, lastname, timezone, phonenumber, description, displayName, ...values } =
        payload.user;
      Object.assign(state, { email, firstname, lastname, timezone, phonenumber, description, displayName });
      for (const [id, value] of Object.entries(values)) {
        const field = state.customfields?.[id];
        if (field) field.valueSelected = displayValue(field, value);
      }
    });
});
