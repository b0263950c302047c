import type { Text } from '#/core/api/values';
import type { CustomFieldValue } from '#/core/profile/customFields';

export type Certificate = { id: number; name: string; imgUrl: Text };
export type Group = { name: string; imgUrl: Text };

/** The learner's counters as sent by the backend. Some exist only for some companies. */
export type ServerStatistics = {
  nbCompletedTrainings?: number;
  nbCompletedTrainingsPath?: number;
  nbOnGoingTrainings?: number;
  nbNotStartedTrainings?: number | null;
  nbPendingEvaluations?: number | null;
};
export type Statistics = ServerStatistics & {
  trainingsNotStartedCount?: number;
  pendingEvaluationsCount?: number;
};

export type ObjectivesSummary = {
  nbNotStarted: number;
  nbOngoing: number;
  nbFinished: number;
  nbTotal: number;
};
export type DocumentsSummary = { nbTotal: number };

/** The editable user fields, apart from custom fields. */
export type UserDetails = {
  email?: Text;
  firstname: string;
  lastname: string;
  timezone?: Text;
  phonenumber?: Text;
  description?: Text;
};

/** What the learner changed in the edit form. The custom values are keyed by field id. */
export type ProfileEdits = {
  details: Partial<Record<keyof UserDetails, string>>;
  customValues: Record<string, CustomFieldValue>;
};

export type UserProfile = UserDetails & {
  id: number | null;
  partnerId: number | null;
  displayName?: string;
  username: string;
  img: Text;
  /** The user does not want to see the coach. */
  hidebexa: boolean;
  certificates?: Certificate[] | null;
  groups?: Group[] | null;
  statistics: Statistics | null;
  roles: { isLearner?: boolean };
  objectives?: ObjectivesSummary | null;
  documents?: DocumentsSummary | null;
  /** When the user last replied to a proactive message from the coach. */
  lastbotdatechange?: Text;
  timeZones?: string[];
  idrole: number | null;
  roleName: string;
  roleNewName: string;
};

/** User details plus the edited custom fields, keyed by id. */
export type ProfileUpdateForm = UserDetails & { [customFieldId: number]: CustomFieldValue };
export type UpdatedUser = ProfileUpdateForm & { displayName: string };

export type PasswordUpdateForm = { password: string; confirmpassword: string; existingpassword: string };
