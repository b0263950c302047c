/*
 * Builds the full description of an offer: its training, modules, sessions, groups, prerequisites
 * and review data. detailsOf puts it together from one builder for each larger part. The caller is
 * handed down because dates follow the learner's time zone, and registration and completion depend
 * on who asks. sessionFacts holds what two forms of a session share; sessionJson and moduleJson
 * then add the dates under different key names, so the two forms cannot replace each other. The
 * builders assign nothing to the state.
 */
import { localServerDate, MINUTE } from '../../dates';
import type { State } from '../../state';
import { audienceOf, trainersOf } from '../learning/replies';
import type { Module } from '../learning/types';
import type { Session } from '../sessions/data';
import { moduleIdOf, timeOf, typeOf } from '../sessions/schedule';
import {
  arePrerequisitesDone,
  type Caller,
  hasCompleted,
  languageOf,
  registrationOf,
  requireOffer,
  upcomingSessionsOf,
} from './model';
import { canWriteReview, ownReviewOf } from './reviews';
import type { Offer, SessionGroup } from './types';

export const GUIDE_URL = '{{origin}}/storage/documents/boot-fitting-guide.pdf';

/**
 * Spread into the training of an offer that has media; for other offers these keys are absent, not
 * empty.
 */
const MEDIA = {
  canDownloadTrainingProgram: true,
  externalurl: '{{origin}}/storage/documents/store-plan.png',
  trainingPrezUrl: GUIDE_URL,
  trainingReglementUrl: GUIDE_URL,
  trainingVideoUrlMobile: '{{origin}}/storage/videos/fitting-a-boot.mp4',
};

/**
 * Two learners in different time zones can get different texts for the same session.
 */
export const localDate = ({ learner }: Caller, time: Session['start']) =>
  localServerDate(timeOf(time), learner.timezone);

/**
 * A duration given in minutes wins; otherwise it is the time between start and end, so 09:00 to
 * 10:30 gives 90. A missing place or room is sent as false, and a missing meeting link as a null
 * meeting type.
 */
const sessionFacts = (session: Session) => ({
  sessionId: session.id,
  sessionLocation: session.location ?? false,
  sessionRoom: session.room ?? false,
  sessionSeats: session.seats,
  sessionDuration: session.minutes ?? (timeOf(session.end) - timeOf(session.start)) / MINUTE,
  sessionLanguage: languageOf(session).name,
  sessionMeetingType: session.meetingUrl ? 'link' : null,
});

/** A session as it is offered at registration. */
export const sessionJson = (caller: Caller, { training }: Offer, session: Session) => ({
  ...sessionFacts(session),
  sessionStartdate: localDate(caller, session.start),
  sessionEndDate: localDate(caller, session.end),
  sessionType: typeOf(session),
  sessionState: session.isTentative ? 'pending' : 'validated',
  subscribers: Array.from({ length: session.taken }, (_, index) => ({ id: session.id * 100 + index })),
  moduleId: String(moduleIdOf(session)),
  moduleTitle: training.modules.find(({ id }) => id === moduleIdOf(session))?.title,
});

/**
 * One shared kind gives 'remote' or 'physical'. A mixture gives 'physical_remote', and so does an
 * empty list, because its set has size 0 and not 1.
 */
const physicalTypeOf = (sessions: Session[]) => {
  const kinds = new Set(sessions.map(typeOf));
  if (kinds.size !== 1) return 'physical_remote';
  return kinds.has('virtual') ? 'remote' : 'physical';
};

/**
 * The type decides the form: an online module tells how many steps of each kind it has, any other
 * module lists its sessions.
 */
const moduleJson = (caller: Caller, offer: Offer, { id, title, type, steps }: Module) => {
  const shared = { moduleId: id, moduleTitle: title, moduleModuletype: type };
  // Each step yields a pair of its kind and the count for that kind. Pairs with the same key carry
  // the same number, so overwriting does no harm: three text steps and one video give { text: 3,
  // video: 1 }.
  if (type === 'online') {
    return {
      ...shared,
      moduleDescription: `<p>${steps.map(step => step.title).join(' · ')}</p>`,
      steps: Object.fromEntries(
        steps.map(({ kind }) => [kind, steps.filter(step => step.kind === kind).length]),
      ),
    };
  }
  // Starts from the upcoming sessions of the whole offer and keeps those of this module. Here the
  // number of taken seats is sent as a count, whereas sessionJson makes a list of subscribers from
  // it.
  const sessions = upcomingSessionsOf(caller.state, offer).filter(session => moduleIdOf(session) === id);
  return {
    ...shared,
    modulePhysicalType: physicalTypeOf(sessions),
    sessions: sessions.map(session => ({
      ...sessionFacts(session),
      startdate: localDate(caller, session.start),
      enddate: localDate(caller, session.end),
      nbSessionsubscription: session.taken,
    })),
  };
};

/**
 * The result follows the order of the upcoming sessions, not that of sessionIds, and an id without
 * an upcoming session is left out.
 */
export const sessionsOfGroup = (state: State, offer: Offer, { sessionIds }: SessionGroup) =>
  upcomingSessionsOf(state, offer).filter(({ id }) => sessionIds.includes(id));

/**
 * The group's number of subscribers is the highest among its sessions, not their sum: sessions
 * with 6 and 4 taken seats give 6. A sum would count somebody who attends both sessions twice.
 */
const groupJson = (caller: Caller, offer: Offer, group: SessionGroup) => {
  const sessions = sessionsOfGroup(caller.state, offer, group);
  return {
    sessionGroupId: group.id,
    sessionGroupTitle: group.title,
    sessionGroupSeats: group.seats,
    nbSessionGroupsubscription: Math.max(...sessions.map(({ taken }) => taken)),
    sessions: sessions.map(session => sessionJson(caller, offer, session)),
  };
};

/**
 * A prerequisite is looked up through requireOffer like any requested offer, so its id has to be
 * one that requireOffer accepts for this learner. A closed one is still listed, but as not
 * accessible.
 */
const prerequisiteJson = (caller: Caller, id: number) => {
  const { training, isClosed } = requireOffer(caller.learner, id);
  return {
    trainingId: id,
    trainingTitle: training.title,
    imageUrlMobile: training.imageUrl,
    isAccessible: !isClosed,
    isDone: hasCompleted(caller, id),
  };
};

/**
 * Several values change their form on the way out: minutes become text, yes and no become 1 and 0,
 * and a price of 180 becomes "180.00". An offer without a price shows "0.00". Spreading a false
 * hasMedia adds no keys.
 */
const trainingJson = (offer: Offer) => {
  const { training } = offer;
  return {
    trainingTitle: training.title,
    trainingType: training.type,
    nbComments: audienceOf(offer).nbComments,
    totalModuleDuration: String(training.minutes),
    trainingShortDescription: offer.summary,
    trainingDescription: training.description,
    trainingObjective: training.objective,
    trainingCatalogexternal: training.external ? 1 : 0,
    trainingCatalogname: training.external?.catalogName ?? null,
    trainingCatalogurl: training.external?.url ?? null,
    trainingRegistration: offer.isClosed ? 0 : 1,
    registertype: offer.periods ? 'session' : 'free',
    languageTraduce: 'English',
    translations: offer.hasMedia ? [{ traduce: 'French' }, { traduce: 'German' }] : [],
    trainingImgUrlMobile: training.imageUrl,
    trainingImgUrlTablet: training.imageUrl,
    trainingPrice: (offer.price ?? 0).toFixed(2),
    ...(offer.hasMedia && MEDIA),
  };
};

/**
 * Ids of keywords and skills are positions counted from 1, so they hold within this reply and
 * shift when the list is reordered. An offer without session groups leaves sessionGroups
 * undefined, and JSON then drops the key.
 */
export const detailsOf = (caller: Caller, offer: Offer) => {
  const { training, prerequisiteIds = [] } = offer;
  return {
    training: trainingJson(offer),
    TrainingCompany: { name: 'Tindral' },
    nbRegisteredValidated: audienceOf(offer).nbRegisteredUsers,
    certificat: training.certificate ?? null,
    registered: registrationOf(caller, offer),
    blocked: training.isBlocked ?? false,
    prerequisitesDone: {
      areDone: arePrerequisitesDone(caller, offer),
      details: prerequisiteIds.map(id => prerequisiteJson(caller, id)),
    },
    modules: training.modules.map(module => moduleJson(caller, offer, module)),
    sessionGroups: offer.sessionGroups?.map(group => groupJson(caller, offer, group)),
    keywords: offer.keywords.map((name, index) => ({ id: index + 1, name })),
    skills: offer.skills.map((title, index) => ({ id: index + 1, title })),
    trainers: trainersOf(caller.state, training),
    userReview: ownReviewOf(caller, offer),
    canWriteReview: canWriteReview(caller, offer),
  };
};
