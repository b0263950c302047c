import { type ServerList, valuesOf } from '#/core/api/values';
import type { MediaFileRequest } from '#/core/media/mediaActions';
import type { ServerTruth } from '#/core/profile/customFields';
import type {
  Certificate,
  DocumentsSummary,
  Group,
  ObjectivesSummary,
  ServerStatistics,
  UserProfile,
} from '#/core/profile/profileTypes';

type CopiedField =
  | 'id'
  | 'partnerId'
  | 'firstname'
  | 'lastname'
  | 'username'
  | 'displayName'
  | 'timezone'
  | 'description'
  | 'phonenumber'
  | 'email'
  | 'idrole'
  | 'roleName'
  | 'roleNewName';

export type UserProfileReply = {
  user: Pick<UserProfile, CopiedField> & {
    imgUrl: string | null;
    hidebexa?: ServerTruth;
    lastbotproactivemessageactiondate?: string | null;
  };
  timezones?: ServerList<string>;
  certificates?: ServerList<Certificate>;
  groups?: ServerList<Group>;
  statistics?: ServerStatistics | null;
  roles: UserProfile['roles'];
  objectives?: Partial<ObjectivesSummary> | null;
  documents?: Partial<DocumentsSummary> | null;
};

/** `images` lists the files to cache for the profile screen. */
type UserProfileRecord = UserProfile & { images: MediaFileRequest[] };

/** File names are numbered by list index, including items without an image. */
const requestPictures = (items: Group[], name: string): MediaFileRequest[] =>
  items.flatMap(({ imgUrl }, index) => (imgUrl ? [{ remoteUri: imgUrl, fileName: `${name}-${index}` }] : []));

export const formatProfile = (reply: UserProfileReply): UserProfileRecord => {
  const { user, statistics, roles, objectives, documents } = reply;
  const { imgUrl, hidebexa, lastbotproactivemessageactiondate, ...details } = user;
  const certificates = valuesOf(reply.certificates);
  const groups = valuesOf(reply.groups);
  return {
    ...details,
    img: imgUrl,
    hidebexa: Boolean(hidebexa),
    lastbotdatechange: lastbotproactivemessageactiondate,
    timeZones: valuesOf(reply.timezones),
    certificates,
    groups,
    roles,
    images: [
      ...(imgUrl ? [{ remoteUri: imgUrl, fileName: 'profile-picture' }] : []),
      ...requestPictures(certificates, 'certificate'),
      ...requestPictures(groups, 'group'),
    ],
    statistics: statistics
      ? {
          ...statistics,
          trainingsNotStartedCount: statistics.nbNotStartedTrainings ?? 0,
          pendingEvaluationsCount: statistics.nbPendingEvaluations ?? 0,
        }
      : null,
    objectives: objectives
      ? {
          nbNotStarted: objectives.nbNotStarted ?? 0,
          nbOngoing: objectives.nbOngoing ?? 0,
          nbFinished: objectives.nbFinished ?? 0,
          nbTotal: objectives.nbTotal ?? 0,
        }
      : null,
    documents: documents ? { nbTotal: documents.nbTotal ?? 0 } : null,
  };
};
