import { type Numeric, readList, type ServerList, toInteger, valuesOf } from '#/core/api/values';
import { keyById } from '#/core/records';

interface SharedSessionFields {
  sessionId: Numeric;
  sessionLocation?: string | null;
  sessionRoom?: string | null;
  sessionSeats: Numeric;
  sessionLanguage?: string | null;
  sessionMeetingType?: string | null;
  sessionDuration?: number | null;
}

export interface ModuleSessionResponse extends SharedSessionFields {
  startdate: string;
  enddate: string;
  nbSessionsubscription: Numeric;
}

interface SessionResponse extends SharedSessionFields {
  sessionStartdate: string;
  sessionEndDate: string;
  subscribers?: ServerList<unknown>;
  sessionType?: string | null;
  moduleTitle?: string;
}

export interface UpcomingSessionResponse extends SessionResponse {
  moduleId: Numeric;
  sessionState?: string;
}

export interface SessionGroupResponse {
  sessionGroupId: Numeric;
  sessionGroupTitle: string;
  sessionGroupSeats: Numeric;
  nbSessionGroupsubscription?: Numeric;
  sessions?: ServerList<SessionResponse>;
}

export interface TrainingSessionResponse {
  id: number;
  startdate: string;
  enddate: string;
}

const formatSharedFields = (session: SharedSessionFields) => ({
  id: toInteger(session.sessionId),
  location: (session.sessionLocation || '').trim(),
  room: (session.sessionRoom || '').trim(),
  seats: toInteger(session.sessionSeats),
  language: session.sessionLanguage,
  isVirtual: Boolean(session.sessionMeetingType),
});

export const formatModuleSession = (session: ModuleSessionResponse) => ({
  ...formatSharedFields(session),
  startDate: session.startdate,
  endDate: session.enddate,
  nbSessionsubscription: toInteger(session.nbSessionsubscription),
  duration: session.sessionDuration,
});

const formatSession = (session: SessionResponse) => ({
  ...formatSharedFields(session),
  startDate: session.sessionStartdate,
  endDate: session.sessionEndDate,
  nbSessionsubscription: valuesOf(session.subscribers).length,
  sessionType: session.sessionType || 'virtual',
  sessionDuration: session.sessionDuration,
  moduleTitle: session.moduleTitle,
});

export type CatalogSession = ReturnType<typeof formatSession>;

const isFilled = (item: object) => Object.keys(item).length > 0;

const formatSessionGroup = (group: SessionGroupResponse) => ({
  id: toInteger(group.sessionGroupId),
  title: group.sessionGroupTitle,
  seats: toInteger(group.sessionGroupSeats),
  seatsAvailable: toInteger(group.sessionGroupSeats) - toInteger(group.nbSessionGroupsubscription),
  sessions: keyById(valuesOf(group.sessions).filter(isFilled).map(formatSession)),
});

export type CatalogSessionGroup = ReturnType<typeof formatSessionGroup>;

export const formatSessionGroups = (groups: ServerList<SessionGroupResponse>) =>
  keyById(valuesOf(groups).filter(isFilled).map(formatSessionGroup));

export const formatTrainingSessions = (sessions: ServerList<TrainingSessionResponse>) =>
  readList(sessions).map(({ id, startdate, enddate }) => ({ id, startDate: startdate, endDate: enddate }));

/** Groups the sessions by module id, leaving out those in one of `hiddenStates`. */
export const formatUpcomingSessions = (sessions: UpcomingSessionResponse[], hiddenStates: string[]) => {
  const byModule: Record<string, CatalogSession[]> = {};
  for (const session of sessions) {
    if (hiddenStates.includes(session.sessionState ?? '')) continue;
    (byModule[toInteger(session.moduleId)] ??= []).push(formatSession(session));
  }
  return byModule;
};

export interface RegistrationChoices {
  trainingSessions?: ReturnType<typeof formatTrainingSessions>;
  upComingSessions?: ReturnType<typeof formatUpcomingSessions>;
}
