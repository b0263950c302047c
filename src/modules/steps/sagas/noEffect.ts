import { RefusedRequest } from '#/core/api/ApiClient';
import type { QueueableAction } from '#/core/store/offlineQueue';

const MOST_TRIES = 3;

const triesByEntry = new Map<string, number>();

/**
 * The error for a write that got a blank response and changed nothing. It may have been lost on the way, so a
 * queued one is retried. If that keeps happening, the server is declining it and would do so for ever.
 */
export const noEffectError = ({ type, meta }: QueueableAction) => {
  const message = `${type} had no effect`;
  if (!meta?.entryId) return new Error(message);
  const tries = (triesByEntry.get(meta.entryId) ?? 0) + 1;
  triesByEntry.set(meta.entryId, tries);
  return tries < MOST_TRIES ? new Error(message) : new RefusedRequest(message);
};
