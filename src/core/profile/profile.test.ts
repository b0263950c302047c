import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { storeFile } from '#/core/media/mediaActions';
import { type RootState, rootReducer } from '#/root/store/rootReducer';

import { getFlag } from './constants';
import { formatCustomFieldsToMiddleware, formatUserCustomFields } from './customFields';
import { storeCustomFields, storeLastBotDateChange, storeUpdatedUser } from './profileActions';
import { formatProfile, type UserProfileReply } from './profileFormatters';
import {
  certificatesSelector,
  customFieldsGenerator,
  hasObjectivesSelector,
  isBexaHiddenSelector,
  isLearnerSelector,
  userDisplayNameSelector,
  userFirstnameSelector,
  userSelector,
  wasLastUpdateBotForTwentyDaysSelector,
} from './profileSelectors';

const initialState = rootReducer(undefined, { type: 'start' });
const withProfile = (changes: Partial<RootState['profile']>): RootState => ({
  ...initialState,
  profile: { ...initialState.profile, ...changes },
});

const reply: UserProfileReply = {
  user: {
    id: 42,
    partnerId: null,
    username: 'learner',
    displayName: 'Maya Lindqvist',
    firstname: 'Maya',
    lastname: 'Lindqvist',
    idrole: 4,
    roleName: 'learner',
    roleNewName: 'Learner',
    imgUrl: 'https://pictures.example/maya.jpg',
  },
  certificates: [
    { id: 1, name: 'Fire safety', imgUrl: '' },
    { id: 2, name: 'Boot fitting', imgUrl: 'https://pictures.example/boots.jpg?sig=1' },
  ],
  groups: [{ name: 'First aiders', imgUrl: null }],
  roles: { isLearner: true },
};

describe('a profile from the server', () => {
  it('requests its images, numbered by list position', () => {
    expect(formatProfile(reply).images).toEqual([
      { remoteUri: 'https://pictures.example/maya.jpg', fileName: 'profile-picture' },
      { remoteUri: 'https://pictures.example/boots.jpg?sig=1', fileName: 'certificate-1' },
    ]);
  });

  it('may have objects for lists, and false for empty ones', () => {
    const boots = { id: 2, name: 'Boot fitting', imgUrl: null };
    expect(
      formatProfile({ ...reply, certificates: { 2: boots }, groups: false, timezones: { 1: 'UTC' } }),
    ).toMatchObject({ certificates: [boots], groups: [], timeZones: ['UTC'] });
  });

  it('distinguishes a missing counter from zero', () => {
    expect(formatProfile(reply)).toMatchObject({ statistics: null, objectives: null, documents: null });
    const counted = formatProfile({
      ...reply,
      statistics: { nbPendingEvaluations: 2 },
      objectives: { nbTotal: 3 },
    });
    expect(counted.statistics).toMatchObject({ trainingsNotStartedCount: 0, pendingEvaluationsCount: 2 });
    expect(counted.objectives).toEqual({ nbNotStarted: 0, nbOngoing: 0, nbFinished: 0, nbTotal: 3 });
  });
});

describe('the custom fields', () => {
  const choice = (id: number, label: string, customfieldchoiceDisabled = false) => ({
    customfieldchoiceId: id,
    customfieldchoiceLabel: label,
    customfieldchoiceDisabled,
  });
  const region = {
    customfieldId: 12,
    customfieldType: 'dropdown',
    customfieldLabel: 'Region',
    selectedValue: 'North',
  };
  const start = {
    customfieldId: 7,
    customfieldType: 'date',
    customfieldLabel: 'First day',
    selectedValue: null,
  };
  const store = { customfieldId: 9, customfieldType: 'text_dropdown', customfieldLabel: 'Store' };
  const customfields = formatUserCustomFields([
    { ...region, customfieldMandatory: 1, customfieldchoices: [choice(121, 'South'), choice(120, 'North')] },
    { ...start, customfieldchoices: [] },
    { ...store, customfieldchoices: [choice(90, 'Bergen', true)] },
  ]);

  it('become form rows, ordered by id', () => {
    expect(customFieldsGenerator()(withProfile({ customfields }))).toEqual([
      {
        value: '7',
        type: 'date',
        label: 'First day',
        isRequired: false,
        options: [{ value: '', label: 'First day' }],
      },
      {
        value: '9',
        type: 'text_dropdown',
        label: 'Store',
        isRequired: false,
        options: [{ value: '', label: 'Store' }],
      },
      {
        value: '12',
        type: 'dropdown',
        label: 'Region *',
        isRequired: true,
        valueSelected: 'North',
        options: [
          { value: '', label: 'Region' },
          { value: '120', label: 'North' },
          { value: '121', label: 'South' },
        ],
      },
    ]);
    expect(formatUserCustomFields(null)).toEqual({});
    // Choices are matched by label, and labels are strings.
    expect(formatUserCustomFields([{ ...region, selectedValue: 2026 }])[12]?.valueSelected).toBe('2026');
  });

  it('are sent under type-specific names, with dates as strings', () => {
    const picked = new Date('2026-03-05T08:30:00Z');
    expect(
      formatCustomFieldsToMiddleware(customfields, { 12: '121', 7: picked, 9: 'Leeds', 99: 'x' }),
    ).toEqual({
      'customfielddate-7': '2026-03-05T08:30:00.000Z',
      'customfield-9-text_dropdown': 'Leeds',
      'customfield-12': '121',
      'customfield-99': 'x',
    });
  });

  it.each([
    ['a choice by its label', 12, '121', 'South'],
    ['nothing for a choice that there is not', 12, '999', ''],
    ['the day of a picked date', 7, new Date('2026-03-05T23:30:00Z'), '2026/03/05'],
    ['nothing for an emptied date', 7, '', ''],
    ['any other value as it is', 9, 'Leeds', 'Leeds'],
  ])('show %s after an update', (_, id, value, shown) => {
    const details = { firstname: 'Maya', lastname: 'Ek', displayName: 'Maya Ek', email: null };
    let state = rootReducer(initialState, storeCustomFields(customfields));
    state = rootReducer(state, storeUpdatedUser({ ...details, [id]: value, 99: 'a field that is gone' }));
    expect(state.profile).toMatchObject(details);
    expect(state.profile.customfields?.[id]?.valueSelected).toBe(shown);
    expect(Object.keys(state.profile.customfields ?? {})).toEqual(['7', '9', '12']);
  });

  it('show a date without its time in a language whose date format has no comma', () => {
    i18n.locale = 'fr-FR';
    const user = { firstname: '', lastname: '', displayName: '', 7: new Date('2026-03-05T14:37:00Z') };
    const state = rootReducer(
      rootReducer(initialState, storeCustomFields(customfields)),
      storeUpdatedUser(user),
    );
    i18n.locale = 'en-US';
    expect(state.profile.customfields?.[7]?.valueSelected).toBe('05/03/2026');
  });
});

it('is empty before the first fetch', () => {
  expect(userDisplayNameSelector(initialState)).toBe('');
  expect(isBexaHiddenSelector(initialState)).toBe(true);
  expect(isLearnerSelector(initialState)).toBe(false);
  expect(hasObjectivesSelector(initialState)).toBeUndefined();
});

it('falls back to the username where a name is missing', () => {
  const halfNamed = withProfile({ firstname: 'Maya', username: 'learner' });
  expect([userDisplayNameSelector(halfNamed), userFirstnameSelector(halfNamed)]).toEqual(['learner', 'Maya']);
  expect(userFirstnameSelector(withProfile({ username: 'learner' }))).toBe('learner');
  expect(userSelector(withProfile({ displayName: undefined, username: 'learner' })).displayName).toBe(
    'learner',
  );
});

it('uses cached images as soon as they exist', () => {
  const { images, ...profile } = formatProfile(reply);
  const state = withProfile(profile);
  expect(userSelector(state).img).toBe(reply.user.imgUrl);

  const path = 'images/profile/certificate-1-17.jpg';
  const later = rootReducer(
    state,
    storeFile('images', 'profile', 'https://pictures.example/boots.jpg', path),
  );
  expect(certificatesSelector(later)?.map(({ imgUrl }) => imgUrl)).toEqual([
    '',
    expect.stringMatching(`^file:.*/${path}$`),
  ]);
});

it.each([
  [19, false],
  [20, true],
  // Spans a daylight saving change.
  [20 - 1 / 24, true],
])("shows the coach's welcome again after 20 days: %d", (days, isOver) => {
  jest.spyOn(DateUtils, 'differenceBetweenDates').mockReturnValue(days);
  const state = rootReducer(initialState, storeLastBotDateChange('2026-03-20 10:00:00'));
  expect(wasLastUpdateBotForTwentyDaysSelector(state)).toBe(isOver);
  expect(wasLastUpdateBotForTwentyDaysSelector(initialState)).toBe(true);
});

it('has no flag for an unknown name', () => {
  expect(getFlag('LOADING_REQUEST_ACCOUNT_DELETION')).toBe(
    'profile/profile/REQUEST_ACCOUNT_DELETION_LOADING',
  );
  expect([getFlag('UNKNOWN'), getFlag('constructor')]).toEqual([null, null]);
});
