import type { CompanySettings } from '#/core/company/companyInfos';
import type { RootState } from '#/core/store/state';
import { rootReducer } from '#/root/store/rootReducer';

import { storeTraining } from '../actions';
import { getDefaultFiltersValue, type StoredFilters } from '../filters';
import { formatUpcomingSessions } from '../formatters/sessions';
import { formatTraining, type TrainingResponse } from '../formatters/training';
import {
  catalogSelectedFiltersSelector,
  filtersGenerator,
  hasFiltersGenerator,
  isSearchGenerator,
} from './filters';
import { modulesGenerator } from './modules';
import { registrationDataForDialogGenerator, trainingRegistrationButtonGenerator } from './registration';
import { descriptionGenerator, fullDescriptionGenerator } from './training';

const ID = 7;

const withTraining = (response: TrainingResponse, state?: RootState) =>
  rootReducer(
    state,
    storeTraining(ID, formatTraining({ prerequisitesDone: { areDone: true }, ...response })),
  );

const withSettings = (state: RootState, settings: CompanySettings) => ({
  ...state,
  companyinfos: { ...state.companyinfos, settings },
});

const session = {
  sessionId: 1,
  sessionSeats: 2,
  sessionStartdate: '2027-01-01 09:00:00',
  sessionEndDate: '2027-01-01 10:00:00',
};
const group = (id: number, sessions: (typeof session)[]) => ({
  sessionGroupId: id,
  sessionGroupTitle: 'Class',
  sessionGroupSeats: 10,
  nbSessionGroupsubscription: 3,
  sessions,
});

it.each<[StoredFilters, boolean, boolean]>([
  [{}, false, false],
  [getDefaultFiltersValue('favorites'), false, false],
  [{ sort: 'name_asc' }, true, false],
  [{ price: { from: '', to: '', metadata: { min: 0, max: 9 } } }, false, false],
  [{ price: { from: '', to: 0, metadata: { min: 0, max: 9 } } }, true, true],
  [{ categories: [1] }, true, true],
])('compares %j with the default filters', (filters, hasFilters, isSearch) => {
  const state = withTraining({});
  expect([hasFiltersGenerator(() => filters)(state), isSearchGenerator(() => filters)(state)]).toEqual([
    hasFilters,
    isSearch,
  ]);
});

it('offers a filter only with its setting and its options', () => {
  const empty = withTraining({});
  const state = {
    ...empty,
    catalog: { ...empty.catalog, filtersOptions: { categories: [], locations: [{ value: 'Leeds' }] } },
  };
  const offered = (settings: CompanySettings) =>
    Object.entries(filtersGenerator(catalogSelectedFiltersSelector)(withSettings(state, settings))).flatMap(
      ([name, entry]) => (entry ? [name] : []),
    );

  expect(offered({})).toEqual(['certifying', 'search', 'sort']);
  expect(
    offered({ catalog: { filtertrainingtype: true, filtersessiondateandlocation: true } }).slice(3),
  ).toEqual(['type', 'sessionDate', 'sessionLocation']);
});

it.each([
  ['0.00', null, undefined],
  ['20.00', 'pending', '20.00'],
  ['20.00', 'validated', undefined],
] as const)('shows a price of %s with status %s as %s', (trainingPrice, registered, price) => {
  expect(
    trainingRegistrationButtonGenerator()(withTraining({ training: { trainingPrice }, registered }), ID)
      ?.price,
  ).toBe(price);
});

it('completes the external URL and escapes the URL of the one video that it embeds', () => {
  const state = withTraining({
    training: {
      externalurl: ' tindral.example ',
      urlvideo: 'https://v.example/"x',
      trainingVideoUrlMobile: 'https://v.example/a.mp4',
    },
  });
  expect(descriptionGenerator()(state, ID)).toMatchObject({
    externalUrl: 'http://tindral.example',
    hasDescription: true,
  });
  expect(fullDescriptionGenerator()(state, ID)).toBe('<iframe src="https://v.example/&quot;x"></iframe>');
});

it('leaves out unknown modules, unknown step kinds and broken counts', () => {
  const modules = {
    1: {
      moduleId: 1,
      moduleTitle: 'Read',
      moduleModuletype: 'online',
      steps: { text: 2, hologram: 1, quiz: 1.5 },
    },
    2: { moduleId: 2, moduleTitle: 'Other', moduleModuletype: 'other' },
  };
  expect(modulesGenerator()(withTraining({ modules }), ID).modules).toMatchObject([
    { id: 1, steps: [{ type: 'text', number: 2 }] },
  ]);
});

it('offers groups with sessions while the setting is on, until newer details have none', () => {
  const stored = withTraining({
    sessionGroups: { 1: group(1, [session]), 2: group(2, []), 4: JSON.parse('null') },
  });
  const activated = withSettings(stored, { classroomsession: { usegroupedsession: true } });
  const groupsOf = (state: RootState) => registrationDataForDialogGenerator()(state, ID).sessionGroups;

  expect(groupsOf(stored)).toEqual([]);
  expect(groupsOf(activated)).toMatchObject([{ id: 1, seatsAvailable: 7 }]);
  expect(groupsOf(withTraining({}, activated))).toEqual([]);
});

it('groups upcoming sessions by module, without those in a hidden state', () => {
  const sessions = ['pending', 'validated', 'other'].map((sessionState, sessionId) => ({
    ...session,
    sessionId,
    sessionState,
    moduleId: '4',
  }));
  expect(formatUpcomingSessions(sessions, ['pending'])).toMatchObject({ 4: [{ id: 1 }, { id: 2 }] });
});
