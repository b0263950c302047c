import { type Numeric, readList, type ServerList } from '#/core/api/values';

export interface ShareUserResponse {
  id: Numeric;
  name?: string | null;
  username?: string | null;
}

export type ShareUsers = Record<string, { displayName: string }>;

export const formatUsersAvailableToShareTraining = (users: ServerList<ShareUserResponse>): ShareUsers =>
  Object.fromEntries(
    readList(users).map(({ id, name, username }) => [
      id,
      { displayName: name && username ? `${name} (${username})` : name || username || '' },
    ]),
  );
