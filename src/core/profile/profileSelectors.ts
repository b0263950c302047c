import { createSelector } from '@reduxjs/toolkit';

import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { buildCertificateUrl } from '#/core/content/urls';
import { DateUtils } from '#/core/dates/DateUtils';
import { getScreenState, TYPE_IMAGE } from '#/core/media/fileUtils';
import { fileUriByScreenFormatter } from '#/core/media/mediaUriFormatters';
import { type CustomFields, toFormItems } from '#/core/profile/customFields';
import { accessTokenSelector, frontUrlSelector } from '#/core/session/authenticationSelectors';
import type { RootState } from '#/core/store/state';

const NO_CUSTOM_FIELDS: CustomFields = {};
const NO_TIME_ZONES: string[] = [];
const COACH_PROMPT_INTERVAL_DAYS = 20;

const profileSelector = (state: RootState) => state.profile;
const picturesSelector = (state: RootState) => getScreenState(state, TYPE_IMAGE, 'profile');

export const userIdSelector = (state: RootState) => state.profile.id;
export const partnerIdSelector = (state: RootState) => state.profile.partnerId;
export const usernameSelector = (state: RootState) => state.profile.username;
export const lastFetchDateSelector = (state: RootState) => state.profile.lastFetchDate;
const lastbotdatechangeSelector = (state: RootState) => state.profile.lastbotdatechange;
export const userOriginalFirstNameSelector = (state: RootState) => state.profile.firstname || '';
export const userOriginalLastNameSelector = (state: RootState) => state.profile.lastname || '';
export const customUserInfoFieldSelector = (state: RootState) =>
  state.profile.customfields ?? NO_CUSTOM_FIELDS;
export const unsavedEditsSelector = (state: RootState) => state.profile.unsavedEdits;
export const timeZonesSelector = (state: RootState) => state.profile.timeZones ?? NO_TIME_ZONES;
export const statisticsSelector = (state: RootState) => state.profile.statistics;
export const objectivesSelector = (state: RootState) => state.profile.objectives ?? undefined;
export const documentsSelector = (state: RootState) => state.profile.documents ?? undefined;

export const userDisplayNameSelector = ({ profile: { firstname, lastname, username } }: RootState) =>
  firstname && lastname ? `${firstname} ${lastname}` : username || '';

export const userSelector = createSelector(
  [profileSelector, userDisplayNameSelector, picturesSelector],
  (profile, name, pictures) => ({
    displayName: profile.displayName || name,
    username: profile.username,
    firstname: profile.firstname,
    lastname: profile.lastname,
    img: fileUriByScreenFormatter(pictures, profile.img),
    hidebexa: profile.hidebexa,
    id: profile.id,
    description: profile.description,
    timezone: profile.timezone,
    email: profile.email,
    phonenumber: profile.phonenumber,
    idrole: profile.idrole,
    roleName: profile.roleName,
    roleNewName: profile.roleNewName,
  }),
);

export const isBexaHiddenSelector = (state: RootState) => state.profile.hidebexa;

/** Falls back to the username. */
export const userFirstnameSelector = ({ profile }: RootState) => profile.firstname || profile.username || '';

export const isLearnerSelector = ({ profile: { roles } }: RootState) => !roles || roles.isLearner === true;

export const certificatesSelector = createSelector(
  [(state: RootState) => state.profile.certificates, frontUrlSelector, accessTokenSelector, picturesSelector],
  (certificates, frontUrl, accessToken, pictures) =>
    certificates?.map(certificate => ({
      ...certificate,
      url: buildCertificateUrl(frontUrl, certificate.id, accessToken),
      imgUrl: fileUriByScreenFormatter(pictures, certificate.imgUrl),
    })),
);

export const groupsSelector = createSelector(
  [(state: RootState) => state.profile.groups, picturesSelector],
  (groups, pictures) =>
    groups?.map(group => ({ ...group, imgUrl: fileUriByScreenFormatter(pictures, group.imgUrl) })),
);

export const objectivesInstructionsSelector = settingGenerator('objectives', 'objectives_instructions');

export const hasObjectivesSelector = (state: RootState) => {
  const objectives = objectivesSelector(state);
  return objectives && objectives.nbTotal > 0;
};

/** Not memoised: the result depends on the current date. */
export const wasLastUpdateBotForTwentyDaysSelector = (state: RootState) => {
  const date = lastbotdatechangeSelector(state);
  // Daylight saving changes make some days fractional.
  return !date || Math.round(DateUtils.differenceBetweenDates(date)) >= COACH_PROMPT_INTERVAL_DAYS;
};

/** Creates a selector for the edit form's rows. Use one instance per form. */
export const customFieldsGenerator = () => createSelector([customUserInfoFieldSelector], toFormItems);
