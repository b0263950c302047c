import type { ServerList } from '#/core/api/values';
import type { Id } from '#/modules/learning';

/** Run-time values by element name, such as "cmi.core.lesson_status". */
export type ScormData = Record<string, string | number | boolean | null>;

/** What the package reported while it was played offline. */
export type OfflineValues = {
  offlineData: ScormData;
  /** The UI states, in order. The app sends them unread. */
  offlineUIs: unknown[];
};

/** A downloaded SCORM step. */
export type ScormItem = OfflineValues & {
  userstepstateId: Id;
  /** The values as the server last gave them. */
  data: ScormData;
  /** The downloaded package's start file. Missing for downloads of earlier versions. */
  href?: string;
  isSyncing?: boolean;
  /** A synchronisation was asked for and has no verdict yet. */
  isQueued?: boolean;
};

/** What a synchronisation sends. Times and interactions are taken out of `offlineData`. */
export type ScormOfflineInfo = OfflineValues & {
  userstepstateId: Id;
  timeSpent: { duration: number; unit: string };
  interactions: { key: string; val: ScormData[string] }[][];
};

export type ScormDataResponse = {
  success?: boolean;
  userstepstateId?: Id | null;
  data?: ServerList<{ name: string; value: ScormData[string] }>;
  error_message?: string;
};
