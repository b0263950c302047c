import { createHash } from 'node:crypto';
import { type Fields, optionalText, text } from './fields';
import { malformed } from './refusal';

interface Identified {
  id: number | string;
}

/** Names of the query parameters that hold the page size and the cursor. */
interface PagingParameters {
  size: string;
  cursor: string;
}

const digest = (value: unknown) =>
  createHash('sha256').update(JSON.stringify(value)).digest('hex').slice(0, 8);

/** Continues after the last item served, even if items before it have been added or removed since. */
const startOf = (cursor: string, queryDigest: string, items: readonly Identified[]) => {
  const [, issuedFor, lastId, offset] = /^(\w{8})-(\w{8})-(\d+)=$/.exec(cursor) ?? [];
  if (!offset) throw malformed(`"${cursor}" is not a cursor`);
  if (issuedFor !== queryDigest) throw malformed('The cursor was issued for another query');
  const lastIndex = items.findIndex(({ id }) => digest(id) === lastId);
  return lastIndex === -1 ? Number(offset) - 1 : lastIndex + 1;
};

/**
 * The page of `items` (already filtered and sorted) that the query asks for. Its cursor is already percent-encoded, and
 * empty on the last page.
 */
export const slicePage = <Item extends Identified>(
  query: Fields,
  items: readonly Item[],
  names: PagingParameters,
) => {
  const size = Number(text(query, names.size));
  if (!Number.isInteger(size) || size < 1)
    throw malformed(`Field "${names.size}" must be a positive integer`);

  const search = Object.entries(query).filter(([name]) => name !== names.cursor);
  const queryDigest = digest(search.sort(([a], [b]) => a.localeCompare(b)));
  const cursor = optionalText(query, names.cursor);
  const start = cursor ? startOf(cursor, queryDigest, items) : 0;
  const end = start + size;
  return {
    items: items.slice(start, end),
    nextCursor:
      end < items.length ? encodeURIComponent(`${queryDigest}-${digest(items[end - 1]?.id)}-${end}=`) : '',
  };
};

/** The standard paged response, for a query with `size` and `after`. */
export const cursorPage = <Item extends Identified, Json>(
  query: Fields,
  items: readonly Item[],
  toJson: (item: Item) => Json,
) => {
  const page = slicePage(query, items, { size: 'size', cursor: 'after' });
  return {
    metadata: { next_cursor: page.nextCursor, items_number: items.length },
    data: page.items.map(item => toJson(item)),
  };
};
