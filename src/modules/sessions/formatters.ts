import { type ServerList, valuesOf } from '#/core/api/values';
import { formatEventLocation } from '#/core/content/eventLocation';
import { DateUtils } from '#/core/dates/DateUtils';
import type { PendingSignature } from '#/core/navigation/routes';
import type { Id, Loose, NavResponse, Switch } from '#/modules/learning';
import type { CalendarEvent } from '#/platform/calendar/types';
import { device } from '#/platform/device';

type UserResponse = Loose<{ userFirstname: string; userLastname: string; userUsername: string }>;
type Users = ServerList<UserResponse> | undefined;

type ModuleDocument = { documentName: string; url: string };

type SessionResponse = { sessionId: Id } & Loose<{
  sessionStartDateUtc: string;
  sessionEndDate: string;
  sessionEndDateUtc: string;
  sessionDuration: number;
  sessionLocation: string;
  sessionRoom: string;
  nbSessionsubscription: number;
  sessionSeats: number;
  timeState: string;
  sessionState: string;
  moderators: Users;
  sessionDescription: string;
  sessionLanguage: string;
  sessionMeetingType: string;
  sessionMeetingUrl: string;
}>;

type ClassroomSessionResponse = SessionResponse &
  Loose<{
    /** Spelled with a small "d" in this response only. */
    sessionStartdate: string;
    trainingState: string;
    sessionType: string;
    sessionRegistered: Switch;
    canRegister: Switch;
    canUnregister: Switch;
  }>;

export type ModuleSessionsResponse = Loose<{
  sessions: ServerList<ClassroomSessionResponse>;
  trainers: Users;
  nav: NavResponse;
  documents: ServerList<Loose<ModuleDocument>>;
}>;

export type UpcomingSessionResponse = SessionResponse &
  Loose<{
    sessionStartDate: string;
    moduleTitle: string;
    trainingTitle: string;
    trainingImgMobile: string;
    trainingImgTablet: string;
    trainers: Users;
  }>;

export type PendingSignatureResponse = {
  salt: string;
  date: string;
  halfday: string;
  idsessionsubscription: Id;
  period: Id;
};

const getName = ({ userFirstname, userLastname, userUsername }: UserResponse) =>
  userFirstname ? `${userFirstname} ${userLastname ?? ''}`.trim() : userUsername;

const getNames = (users: Users) => valuesOf(users).map(getName).filter(Boolean).join(', ');

const getModerators = (moderators: Users, trainers: Users) => getNames(moderators) || getNames(trainers);

// Missing fields become null: undefined would leave the stored value in place when records are merged.
const formatSessionFields = (session: SessionResponse, trainers: Users) => ({
  sessionId: session.sessionId,
  sessionStartDateUtc: session.sessionStartDateUtc ?? null,
  sessionEndDate: session.sessionEndDate ?? null,
  sessionEndDateUtc: session.sessionEndDateUtc ?? null,
  sessionDuration: session.sessionDuration ?? null,
  sessionLocation: (session.sessionLocation || '').trim() || null,
  sessionRoom: (session.sessionRoom || '').trim() || null,
  nbSessionsubscription: session.nbSessionsubscription ?? 0,
  sessionSeats: session.sessionSeats ?? null,
  timeState: session.timeState ?? null,
  sessionState: session.sessionState ?? null,
  moderators: getModerators(session.moderators, trainers),
  sessionDescription: session.sessionDescription ?? null,
  sessionLanguage: session.sessionLanguage ?? null,
  sessionMeetingType: session.sessionMeetingType ?? null,
  sessionMeetingUrl: session.sessionMeetingUrl ?? '',
});

const formatSession = (session: ClassroomSessionResponse, trainers: Users, documents: ModuleDocument[]) => ({
  ...formatSessionFields(session, trainers),
  sessionStartDate: session.sessionStartdate ?? null,
  trainingState: session.trainingState ?? null,
  sessionType: session.sessionType ?? null,
  sessionRegistered: Boolean(session.sessionRegistered),
  canRegister: Boolean(session.canRegister),
  canUnregister: Boolean(session.canUnregister),
  moduleDocuments: documents,
});

export type ClassroomSession = ReturnType<typeof formatSession>;

const formatUpcomingSession = (session: UpcomingSessionResponse) => ({
  ...formatSessionFields(session, session.trainers),
  sessionStartDate: session.sessionStartDate ?? null,
  moduleTitle: session.moduleTitle ?? '',
  trainingTitle: session.trainingTitle ?? '',
  imageUri: device.isTablet ? session.trainingImgTablet : session.trainingImgMobile,
});

export type UpcomingSession = ReturnType<typeof formatUpcomingSession>;

const normalize = <Session extends { sessionId: Id }>(sessions: Session[]) => ({
  list: sessions.map(({ sessionId }) => Number(sessionId)),
  items: Object.fromEntries(sessions.map(session => [Number(session.sessionId), session])),
});

const formatDocuments = (documents: ModuleSessionsResponse['documents']): ModuleDocument[] =>
  valuesOf(documents).flatMap(({ documentName, url }) =>
    url ? { documentName: documentName || url, url } : [],
  );

export const formatSessions = (
  sessions: ModuleSessionsResponse['sessions'],
  trainers: Users,
  documents: ModuleSessionsResponse['documents'],
) =>
  normalize(valuesOf(sessions).map(session => formatSession(session, trainers, formatDocuments(documents))));

export const formatUpcomingSessions = (response: ServerList<UpcomingSessionResponse>) =>
  normalize(valuesOf(response).map(formatUpcomingSession));

export const formatPendingSignature = (
  response: PendingSignatureResponse,
  sessionId: Id,
): PendingSignature => ({
  salt: response.salt,
  sessionId,
  sessionDate: response.date,
  sessionPeriod: response.halfday,
  sessionSubscriptionId: response.idsessionsubscription,
  period: response.period,
});

type Session = ClassroomSession | UpcomingSession;

const formatSessionLocation = (location: string | null, room: string | null) => ({
  sessionLocation1: location ?? room,
  sessionLocation2: location ? room : null,
  sessionAddress: location,
});

/** What `SessionCard` shows. An upcoming session is registered, and offers no registration and no documents. */
export const formatSessionView = (stored: Session) => {
  const session = {
    sessionRegistered: true,
    canRegister: false,
    canUnregister: false,
    sessionType: null,
    moduleDocuments: [],
    ...stored,
  };
  const canJoin = session.sessionRegistered && session.sessionMeetingType && session.timeState !== 'finished';
  const meetingUrl = canJoin ? session.sessionMeetingUrl : '';
  return {
    ...session,
    ...formatSessionLocation(session.sessionLocation, session.sessionRoom),
    sessionStartDate: session.sessionStartDate || '-',
    sessionEndDate: session.sessionEndDate || '-',
    sessionDuration: session.sessionDuration ? DateUtils.clockFormatTime(session.sessionDuration) : '-',
    meetingUrl,
    canPerformActions: Boolean(meetingUrl) || session.canRegister || session.canUnregister,
  };
};

export type ClassroomSessionView = ReturnType<typeof formatSessionView>;

export const formatCalendarEvent = (session: Session, title: string): CalendarEvent => ({
  title,
  startDate: DateUtils.formatDateToISO(session.sessionStartDateUtc) || undefined,
  endDate: DateUtils.formatDateToISO(session.sessionEndDateUtc) || undefined,
  location: formatEventLocation(session.sessionLocation, session.sessionRoom),
});
