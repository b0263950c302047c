import type { Learner } from '../../data/learners';
import { DAY, HOUR, localServerDate, MINUTE, serverDate } from '../../dates';
import { Refusal } from '../../http/refusal';
import { featureState, type State } from '../../state';
import { catalogSessions } from '../catalog/sessionData';
import { requireModule } from '../learning/enrolments';
import { trainersOf } from '../learning/replies';
import { type Session, sessions } from './data';

export const sessionsOf = featureState(() => structuredClone([...sessions, ...catalogSessions]));

export const moduleIdOf = ({ id }: Session) => Math.floor(id / 10);

export const typeOf = ({ meetingUrl }: Session) => (meetingUrl ? 'virtual' : 'face-to-face');

export const timeOf = ([day, hour]: Session['start']) =>
  (Math.floor(Date.now() / DAY) + day) * DAY + hour * HOUR;

const timeStateOf = ({ start, end }: Session) => {
  if (Date.now() < timeOf(start)) return 'upcoming';
  return Date.now() < timeOf(end) ? 'ongoing' : 'finished';
};

/** A session of one of the learner's trainings, and what they may do with it. Refuses any other. */
export const requireSession = (state: State, learner: Learner, sessionId: number | string) => {
  const session = sessionsOf(state).find(({ id }) => id === Number(sessionId));
  if (!session) throw new Refusal(`There is no session ${sessionId}`, { status: 404 });
  const place = requireModule(state, learner, moduleIdOf(session));
  const booking = place.enrolment.bookings.get(place.module.id);
  const isRegistered = booking?.sessionId === session.id;
  const isUpcoming = timeStateOf(session) === 'upcoming';
  return {
    ...place,
    session,
    booking: isRegistered ? booking : undefined,
    canRegister: isUpcoming && !booking && session.taken < session.seats,
    canUnregister: isUpcoming && isRegistered,
  };
};

/** What the module's list and the upcoming list have in common; they spell the local start differently. */
export const sessionReplyOf = (state: State, learner: Learner, session: Session) => {
  const { training } = requireSession(state, learner, session.id);
  const [start, end] = [timeOf(session.start), timeOf(session.end)];
  return {
    sessionId: session.id,
    sessionStartDateUtc: serverDate(start),
    sessionEndDate: localServerDate(end, learner.timezone),
    sessionEndDateUtc: serverDate(end),
    sessionDuration: session.minutes ?? (end - start) / MINUTE,
    sessionLocation: session.location ?? false,
    sessionRoom: session.room ?? false,
    sessionSeats: session.seats,
    nbSessionsubscription: session.taken,
    timeState: timeStateOf(session),
    sessionState: session.isTentative ? 'pending' : 'validated',
    moderators: trainersOf(state, { ...training, trainerIds: session.moderatorIds }),
    sessionDescription: session.description ?? '',
    sessionLanguage: session.language ?? 'English',
    sessionMeetingType: session.meetingUrl ? 'link' : null,
    sessionMeetingUrl: session.meetingUrl ?? null,
  };
};

export const localStartOf = ({ start }: Session, { timezone }: Learner) =>
  localServerDate(timeOf(start), timezone);
