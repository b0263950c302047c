/*
 * Decides which offers a learner sees and how far their registration for each has come. Lookups
 * start from offersOf, so a learner whose company has no catalog gets an empty list and a 404 for
 * any id. Favorites and pending registrations live in the state, one entry per learner, and
 * choicesOf hands them out.
 */
import type { Learner } from '../../data/learners';
import type { Fields } from '../../http/fields';
import { malformed, Refusal } from '../../http/refusal';
import { featureState, type State } from '../../state';
import { TRAINING } from '../learning/curriculum/ids';
import { findEnrolment } from '../learning/enrolments';
import { statusOf } from '../learning/progress';
import type { Session } from '../sessions/data';
import { moduleIdOf, sessionsOf, timeOf } from '../sessions/schedule';
import { OFFER } from './featuredOffers';
import { offers } from './offers';
import type { Offer } from './types';

export interface Caller {
  state: State;
  learner: Learner;
}

export const offersOf = (learner: Learner) => (learner.company === 'tindral' ? offers : []);

export const requireOffer = (learner: Learner, id: number | string) => {
  const found = offersOf(learner).find(offer => offer.id === Number(id));
  if (!found) throw new Refusal(`The catalog has no training ${id}`, { status: 404 });
  return found;
};

/**
 * The pattern has to cover the whole name, so callers anchor it with ^ and $. Without the anchors,
 * xsize would pass as size.
 */
export const refuseUnknownFields = (fields: Fields, known: RegExp) => {
  const unknown = Object.keys(fields).find(name => !known.test(name));
  if (unknown) throw malformed(`Unknown field "${unknown}"`);
};

const startingFavorites = ({ username }: Learner) => {
  if (username === 'newcomer') return [];
  if (username === 'veteran') return offers.slice(0, 35).map(({ id }) => id);
  return [OFFER.sessions, TRAINING.fireSafety, 2012];
};

const choicesByLearner = featureState(
  () => new Map<number, { favoriteIds: number[]; pendingIds: number[] }>(),
);

/** The learner's favorites, latest first, and their registrations that await approval. */
export const choicesOf = ({ state, learner }: Caller) => {
  const choices = choicesByLearner(state).get(learner.id) ?? {
    favoriteIds: startingFavorites(learner),
    pendingIds: [],
  };
  // Stored on the first read, because callers push into the arrays they get and a fresh default
  // would lose the change.
  choicesByLearner(state).set(learner.id, choices);
  return choices;
};

export const registrationOf = (caller: Caller, { id }: Offer) => {
  // An enrolment wins over a pending request. The null for neither matters, as register takes any
  // other answer as already registered.
  if (findEnrolment(caller.state, caller.learner, id)) return 'validated';
  return choicesOf(caller).pendingIds.includes(id) ? 'pending' : null;
};

export const hasCompleted = ({ state, learner }: Caller, trainingId: number) => {
  const enrolment = findEnrolment(state, learner, trainingId);
  return enrolment !== undefined && statusOf(enrolment) === 'completed';
};

/**
 * An offer without prerequisites passes, since every is true for an empty list.
 */
export const arePrerequisitesDone = (caller: Caller, { prerequisiteIds = [] }: Offer) =>
  prerequisiteIds.every(id => hasCompleted(caller, id));

/**
 * Sessions belong to modules, not to offers, so the link goes through the module ids. A session
 * drops out at the moment it starts.
 */
export const upcomingSessionsOf = (state: State, { training }: Offer) =>
  sessionsOf(state).filter(
    session =>
      timeOf(session.start) > Date.now() && training.modules.some(({ id }) => id === moduleIdOf(session)),
  );

const ENGLISH = { id: 2, name: 'English' };
const GERMAN = { id: 9, name: 'German' };

export const sessionLanguages = [ENGLISH, GERMAN];

/**
 * A missing or other language counts as English.
 */
export const languageOf = ({ language }: Session) => (language === GERMAN.name ? GERMAN : ENGLISH);
