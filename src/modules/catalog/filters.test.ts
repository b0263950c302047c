import {
  buildFiltersQueryParams,
  getDefaultFiltersValue,
  getValidFiltersValue,
  type StoredFilters,
} from './filters';

const metadata = { min: 0, max: 200 };

it.each<[StoredFilters, string]>([
  [{}, ''],
  [{ search: 'a b&c', catalogSection: 'favorites' }, '&search=a%20b%26c&catalogSection=favorites'],
  [{ categories: [3, 7], followedByMyGroups: [3, 7] }, '&categories=3.7&groups=3,7'],
  [{ keywords: ['x y', 'z'], skills: ['é'] }, '&tag-1=x%20y&tag-2=z&skill-1=%C3%A9'],
  [{ sessionDate: { from: new Date(2026, 0, 5), to: '' } }, ''],
  [
    { sessionDate: { from: new Date(2026, 0, 5), to: new Date(2026, 1, 1).toISOString() } },
    '&sessiondate=2026-01-05_2026-02-01',
  ],
  [
    { type: 'remote', sessionLocation: 'A & B', sessionLanguage: '2' },
    '&type=remote&location=A%20%26%20B&language=2',
  ],
  [{ price: { from: '', to: 50, metadata }, certifying: 1 }, '&price=0_50&certifying=1'],
  [{ price: { from: '', to: '', metadata } }, ''],
  [{ price: { from: 10, to: 50 } }, ''],
])('builds the query of %j', (filters, query) => {
  expect(buildFiltersQueryParams({ ...getDefaultFiltersValue(), ...filters })).toBe(
    `&sort=createdate&order=desc${query}`,
  );
});

it('keeps only the choices that are offered', () => {
  const filters = {
    sort: 'other',
    categories: [1, 2],
    keywords: ['a', 'b'],
    skills: ['c'],
    sessionLocation: 'Hull',
    sessionLanguage: '2',
    price: { from: 20, to: 150, metadata },
  };
  const options = {
    categories: [{ id: 2, name: 'Two' }],
    keywords: [{ id: 1, name: 'b' }],
    locations: [{ value: 'Leeds' }],
    languages: [{ value: 2, translationKey: 'English' }],
    maxTrainingPrice: 100,
  };
  expect(getValidFiltersValue(filters, options)).toMatchObject({
    sort: 'date_desc',
    categories: [2],
    keywords: ['b'],
    skills: [],
    sessionLocation: '',
    sessionLanguage: '2',
    price: { from: 20, to: '', metadata: { min: 0, max: 100 } },
  });
});

it('drops the price when no maximum is known', () => {
  expect(getValidFiltersValue({ price: { from: 20, to: '', metadata } }).price).toEqual({ from: '', to: '' });
});
