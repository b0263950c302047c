import type { Numeric } from '#/core/api/values';

export interface ShareUserResponse {
  id: Numeric;
  name?: string | null;
  username?: string | null;
}

export type ShareUsers = Record<string, { displayName: string }>;

export const formatUsersAvailableToShareTraining = (users: ShareUserResponse[] | null): ShareUsers =>
  Object.fromEntries(
    (users ?? []).map(({ id, name, username }) => [
      id,
      { displayName: name && username ? `${name} (${username})` : name || username || '' },
    ]),
  );
