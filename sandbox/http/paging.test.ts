import { cursorPage } from './paging';

const page = (ids: number[], query: Record<string, string> = {}) =>
  cursorPage(
    { size: '2', ...query },
    ids.map(id => ({ id })),
    ({ id }) => id,
  );

const after = decodeURIComponent(page([1, 2, 3, 4]).metadata.next_cursor);

it('serves the pages in order and ends a full last page with an empty cursor', () => {
  expect(page([1, 2, 3, 4]).data).toEqual([1, 2]);
  expect(page([1, 2, 3, 4], { after })).toEqual({
    metadata: { next_cursor: '', items_number: 4 },
    data: [3, 4],
  });
});

it.each([[[2, 3, 4]], [[1, 3, 4]], [[0, 1, 2, 3, 4]]])(
  'neither skips nor repeats once the list is %j',
  ids => {
    expect(page(ids, { after }).data).toEqual([3, 4]);
  },
);

it.each([
  [{ size: '0' }, 'positive integer'],
  [{ after: 'null' }, 'not a cursor'],
  [{ after, search: 'boots' }, 'another query'],
])('refuses %j', (query, reason) => {
  expect(() => page([1, 2, 3], query)).toThrow(reason);
});
