import { type ServerList, valuesOf } from '#/core/api/values';
import { getRoleNameById } from '#/modules/community';

interface TargetResponse {
  id?: number | string;
  uniqueIdentifier?: string;
  displayName: string;
  picture?: string | null;
  hasShare?: unknown;
  type: string;
  talkId?: number | null;
  userId?: number | null;
  firstname?: string | null;
  lastname?: string | null;
  idrole?: number;
}

export interface TrainingBoardsResponse {
  usersAndBoards?: ServerList<TargetResponse>;
  nextCursor?: string | null;
}

const keyOf = ({ id, userId, talkId, uniqueIdentifier, displayName }: TargetResponse) =>
  [id, userId, talkId, uniqueIdentifier, displayName].join('_');

const formatTarget = (target: TargetResponse) => ({
  displayName: target.displayName,
  displayImage: target.picture,
  hasShare: Boolean(target.hasShare),
  type: target.type,
  talkId: target.talkId ?? null,
  userId: target.userId ?? null,
  firstName: target.firstname ?? null,
  lastName: target.lastname ?? null,
  role: target.type === 'User' ? getRoleNameById(target.idrole) : undefined,
});

export const formatTrainingBoards = ({ usersAndBoards, nextCursor }: TrainingBoardsResponse) => {
  const targets = valuesOf(usersAndBoards);
  return {
    list: targets.map(keyOf),
    items: Object.fromEntries(targets.map(target => [keyOf(target), formatTarget(target)])),
    nextCursor: targets.length > 0 ? (nextCursor ?? null) : null,
  };
};

export type TrainingBoardsPage = ReturnType<typeof formatTrainingBoards>;
