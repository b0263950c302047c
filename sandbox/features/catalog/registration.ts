/*
 * Lists a training's dates and registers the signed-in learner for it. Two endpoints take a
 * registration, one with a session chosen per module and one with a whole session group. Both
 * check their fields first, turn the choice into sessions and pass these to register, which makes
 * its own checks before it changes anything.
 */
import { signedIn } from '../../http/access';
import { type Fields, oneOf, text } from '../../http/fields';
import { malformed, Refusal } from '../../http/refusal';
import { route } from '../../http/router';
import { enrol, requireEnrolment } from '../learning/enrolments';
import type { Session } from '../sessions/data';
import { moduleIdOf, typeOf } from '../sessions/schedule';
import { localDate, sessionJson, sessionsOfGroup } from './details';
import {
  arePrerequisitesDone,
  type Caller,
  choicesOf,
  refuseUnknownFields,
  registrationOf,
  requireOffer,
  upcomingSessionsOf,
} from './model';
import type { Offer } from './types';

const conflict = (reason: string) => new Refusal(reason, { status: 409 });

const register = (caller: Caller, offer: Offer, sessions: Session[]) => {
  // A price of 0 counts as free, as does a missing one.
  if (offer.isClosed || offer.price) throw conflict('The training is not open for free registration');
  if (registrationOf(caller, offer)) throw conflict('The learner is already registered');
  if (!arePrerequisitesDone(caller, offer)) throw conflict('The prerequisites are not done');
  // All sessions are checked before the first is booked, so a full one can't leave a half-made
  // registration behind.
  if (sessions.some(({ taken, seats }) => taken >= seats)) throw conflict('A chosen session is full');

  // Only the id is noted: no enrolment is made and no seat is taken, and registrationOf then
  // answers pending.
  if (offer.needsApproval) {
    choicesOf(caller).pendingIds.push(offer.id);
    return { success: true };
  }
  // Enrolling comes first, since the bookings to fill belong to the enrolment.
  enrol(caller.state, caller.learner, offer.training);
  const { bookings } = requireEnrolment(caller.state, caller.learner, offer.id);
  for (const session of sessions) {
    bookings.set(moduleIdOf(session), {
      sessionId: session.id,
      sessionType: typeOf(session),
      attended: false,
    });
    // Later checks for a full session and the seat status in the search read this count.
    session.taken += 1;
  }
  return { success: true };
};

const readChosenSessions = ({ state }: Caller, offer: Offer, query: Fields) =>
  Object.keys(query)
    .filter(name => name.startsWith('modulesession-'))
    .map(name => {
      const session = upcomingSessionsOf(state, offer).find(({ id }) => String(id) === text(query, name));
      // The number in the name must be the session's own module: modulesession-12 with a session
      // of module 15 is refused. Names in a query are unique, so a module gets at most one
      // session.
      if (!session || name !== `modulesession-${moduleIdOf(session)}`)
        throw malformed(`"${name}" names no session of that module`);
      return session;
    });

export const registrationEndpoints = [
  route('GET', '/trainingsessions/getTrainingSessions/:id', signedIn, call =>
    (requireOffer(call.learner, call.param('id')).periods ?? []).map(({ id, firstDay, lastDay }) => ({
      id,
      startdate: localDate(call, [firstDay, 8]),
      enddate: localDate(call, [lastDay, 18]),
    })),
  ),
  route('GET', '/sessions/TrainingBoard/getAllSessionFromTraining/:id', signedIn, call => {
    const offer = requireOffer(call.learner, call.param('id'));
    return {
      upComingSession: upcomingSessionsOf(call.state, offer).map(session =>
        sessionJson(call, offer, session),
      ),
    };
  }),
  route('GET', '/trainings/Quillstore/quillstoreSubscription/:id', signedIn, call => {
    const { query } = call;
    const offer = requireOffer(call.learner, call.param('id'));
    refuseUnknownFields(query, /^(by|ts|modulesession-\d+)$/);
    oneOf(query, 'by', ['user']);
    // With periods, ts must be one of their ids. Without them, a ts that is sent has no permitted
    // value.
    if (offer.periods || query.ts) oneOf(query, 'ts', offer.periods?.map(({ id }) => String(id)) ?? []);
    return register(call, offer, readChosenSessions(call, offer, query));
  }),
  route('POST', '/users/addUserToTraining/:id', signedIn, call => {
    const { fields } = call.body;
    const offer = requireOffer(call.learner, call.param('id'));
    refuseUnknownFields(fields, /^(sessiongroup|users)$/);
    // Learners can register no one but themselves.
    oneOf(fields, 'users', [String(call.learner.id)]);
    // Only the first entry of a list is used, and a plain string counts as no group.
    const [groupId] = Array.isArray(fields.sessiongroup) ? fields.sessiongroup : [];
    const group = offer.sessionGroups?.find(({ id }) => String(id) === groupId);
    if (!group) throw malformed('"sessiongroup[]" names no group of this training');
    return register(call, offer, sessionsOfGroup(call.state, offer, group));
  }),
];
