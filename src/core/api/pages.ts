import { type ServerList, valuesOf } from '#/core/api/values';

/** The envelope of a cursor-paged response. */
export interface PageResponse<Entry> {
  metadata?: { next_cursor?: string | null; items_number?: number | null } | null;
  data?: ServerList<Entry>;
}

/** A response that lacks its metadata or its data reads as an empty last page. */
export const readPage = <Entry>({ metadata, data }: PageResponse<Entry>) =>
  metadata && data != null
    ? {
        entries: valuesOf(data),
        nextCursor: metadata.next_cursor ?? '',
        numberOfResults: metadata.items_number ?? 0,
      }
    : { entries: [], nextCursor: '', numberOfResults: 0 };
