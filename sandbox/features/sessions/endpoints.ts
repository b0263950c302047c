import { anyone, signedIn } from '../../http/access';
import { text } from '../../http/fields';
import { page } from '../../http/page';
import { Refusal } from '../../http/refusal';
import { route } from '../../http/router';
import { enrolmentsOf, requireModule } from '../learning/enrolments';
import { navOf, trainersOf } from '../learning/replies';
import { moduleDocuments } from './data';
import {
  localStartOf,
  moduleIdOf,
  requireSession,
  sessionReplyOf,
  sessionsOf,
  timeOf,
  typeOf,
} from './schedule';
import { signatureEndpoints } from './signatures';

export const sessionsEndpoints = [
  route('GET', '/sessions/getAllSessionsForTrainingView/:moduleId', signedIn, ({ state, learner, param }) => {
    const { enrolment, training, module } = requireModule(state, learner, param('moduleId'));
    const sessions = sessionsOf(state).filter(session => moduleIdOf(session) === module.id);
    return {
      sessions: sessions.map(session => {
        const { booking, canRegister, canUnregister } = requireSession(state, learner, session.id);
        return {
          ...sessionReplyOf(state, learner, session),
          sessionStartdate: localStartOf(session, learner),
          sessionType: typeOf(session),
          sessionRegistered: booking !== undefined,
          trainingState: 'published',
          canRegister,
          canUnregister,
        };
      }),
      trainers: trainersOf(state, training),
      nav: navOf(enrolment, { module }),
      documents: moduleDocuments[module.id] ?? [],
    };
  }),
  route('GET', '/sessions/getUserUpcomingSessions', signedIn, ({ state, learner, query }) => {
    const bookedIds = enrolmentsOf(state, learner).flatMap(({ bookings }) =>
      [...bookings.values()].map(({ sessionId }) => sessionId),
    );
    return sessionsOf(state)
      .filter(({ id, end }) => bookedIds.includes(id) && timeOf(end) > Date.now())
      .sort((a, b) => timeOf(a.start) - timeOf(b.start))
      .slice(0, Number(text(query, 'limit')))
      .map(session => {
        const { training, module } = requireSession(state, learner, session.id);
        return {
          ...sessionReplyOf(state, learner, session),
          sessionStartDate: localStartOf(session, learner),
          moduleTitle: module.title,
          trainingTitle: training.title,
          trainingImgMobile: training.imageUrl,
          trainingImgTablet: training.imageUrl,
          trainers: trainersOf(state, training),
        };
      });
  }),
  route('GET', '/trainings/Training/trainingSessionRegister/:id', signedIn, ({ state, learner, param }) => {
    const { session, enrolment, module, canRegister } = requireSession(state, learner, param('id'));
    if (!canRegister)
      throw new Refusal('The session is full or has begun, or another is booked', { status: 409 });
    enrolment.bookings.set(module.id, {
      sessionId: session.id,
      sessionType: typeOf(session),
      attended: false,
    });
    session.taken += 1;
    return { success: true };
  }),
  route('GET', '/trainings/Training/trainingSessionUnregister/:id', signedIn, ({ state, learner, param }) => {
    const { session, enrolment, module, canUnregister } = requireSession(state, learner, param('id'));
    if (!canUnregister) throw new Refusal('The session has begun or is not booked', { status: 409 });
    enrolment.bookings.delete(module.id);
    session.taken -= 1;
    return { success: true };
  }),
  route('GET', '/meetings/:id', anyone, () =>
    page(
      'Virtual classroom',
      '<p>You are in the waiting room. The trainer lets you in when the class begins.</p>',
    ),
  ),
  ...signatureEndpoints,
];
