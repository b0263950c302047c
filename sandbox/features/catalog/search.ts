/*
 * Answers the catalog search. The endpoint picks a list of offers, either the learner's whole
 * catalog or one named section, then filters, sorts and pages it, and turns each offer on the page
 * into a summary. Readers such as readFilter and readOrder turn the query into functions first, so
 * the parameters are parsed once and not per offer. The first page also brings the choices for the
 * filter form and, outside a section, the starts of the home page's sections.
 */
import { DAY, serverDate } from '../../dates';
import { signedIn } from '../../http/access';
import { type Fields, oneOf, optionalText, text } from '../../http/fields';
import { cursorPage } from '../../http/paging';
import { malformed } from '../../http/refusal';
import { route } from '../../http/router';
import type { State } from '../../state';
import { audienceOf } from '../learning/replies';
import type { Session } from '../sessions/data';
import { timeOf } from '../sessions/schedule';
import {
  type Caller,
  choicesOf,
  languageOf,
  offersOf,
  refuseUnknownFields,
  sessionLanguages,
  upcomingSessionsOf,
} from './model';
import { categories, offers } from './offers';
import type { Offer } from './types';

/**
 * Tags and skills are numbered from 1, without leading zeros.
 */
const PARAMETERS =
  /^(size|after|sort|order|search|catalogSection|categories|groups|(tag|skill)-[1-9]\d*|type|sessiondate|location|language|price|certifying)$/;
const HOME_SECTION_SIZE = 10;
const NEW_TRAININGS = 14;

/**
 * The place in the catalog, 0 for the newest. The lookup is by identity, so it needs the very
 * objects of that array, and the array must keep its order.
 */
const ageOf = (offer: Offer) => offers.indexOf(offer);

const isFollowedBy = ({ groupIds = [] }: Offer, ids: number[]) => groupIds.some(id => ids.includes(id));

/**
 * These orders show only on the home page, as a search within a section sorts again. Favorites
 * follow the learner's own list, and an id that is not in their catalog drops out.
 */
const sectionsOf = (caller: Caller): Record<string, Offer[]> => {
  const all = offersOf(caller.learner);
  const ownGroupIds = caller.learner.groups.map(({ id }) => id);
  return {
    recommended: all.filter(({ isRecommended }) => isRecommended).reverse(),
    'new-trainings': all.slice(0, NEW_TRAININGS),
    favorites: choicesOf(caller).favoriteIds.flatMap(id => all.filter(offer => offer.id === id)),
    'my-groups-trainings': all.filter(offer => isFollowedBy(offer, ownGroupIds)).reverse(),
  };
};

/**
 * The default pattern asks for at least one character. An absent parameter skips the test and
 * stays undefined.
 */
const readParameter = (query: Fields, name: string, pattern = /./) => {
  const value = optionalText(query, name);
  if (value !== undefined && !pattern.test(value))
    throw malformed(`Field "${name}" is malformed: "${value}"`);
  return value;
};

/**
 * Counts the names with the prefix and then reads 1 up to that count, so the numbers must have no
 * gap: tag-1 with tag-3 would ask for tag-2.
 */
const readNumbered = (query: Fields, prefix: string) =>
  Object.keys(query)
    .filter(name => name.startsWith(`${prefix}-`))
    .map((_, index) => text(query, `${prefix}-${index + 1}`));

const readSessionFilter = (query: Fields) => {
  const days = readParameter(query, 'sessiondate', /^\d{4}-\d\d-\d\d_\d{4}-\d\d-\d\d$/);
  const location = readParameter(query, 'location');
  const language = readParameter(query, 'language', /^\d+$/);
  // No filter at all is not the same as one that accepts every session, which would drop the
  // offers without upcoming sessions.
  if (!days && !location && !language) return undefined;
  // Days are compared as text, which works for year-month-day. Without dates, 0000 and 9999 lie
  // before and after any such day. Both ends of a range are included.
  const [from = '0000', to = '9999'] = days?.split('_') ?? [];
  return (session: Session) => {
    const day = serverDate(timeOf(session.start)).slice(0, 10);
    return (
      day >= from &&
      day <= to &&
      (!location || session.location === location) &&
      (!language || languageOf(session).id === Number(language))
    );
  };
};

const readFilter = (state: State, query: Fields) => {
  const search = readParameter(query, 'search')?.trim().toLowerCase() ?? '';
  const categoryIds = readParameter(query, 'categories', /^\d+(\.\d+)*$/)
    ?.split('.')
    .map(Number);
  const groupIds = readParameter(query, 'groups', /^\d+(,\d+)*$/)
    ?.split(',')
    .map(Number);
  const type = readParameter(query, 'type', /^(physical|elearning|blended|remote|physical_remote)$/);
  // A training without a price counts as 0, so 0_0 keeps only the free ones and 1_50 leaves them
  // out.
  const [minPrice = 0, maxPrice = Infinity] =
    readParameter(query, 'price', /^\d+_\d+$/)
      ?.split('_')
      .map(Number) ?? [];
  const certifying = readParameter(query, 'certifying', /^1$/);
  const [keywords, skills] = [readNumbered(query, 'tag'), readNumbered(query, 'skill')];
  const matchesSession = readSessionFilter(query);
  // Different filters must all hold. Within categories or groups one match is enough, but each tag
  // and skill has to be there, spelt exactly the same. The session conditions must meet in a
  // single upcoming session. A blank search passes, since every title contains the empty text.
  return (offer: Offer) => {
    const { training, price = 0 } = offer;
    return (
      [training.title, ...offer.keywords].some(words => words.toLowerCase().includes(search)) &&
      (!categoryIds || training.categoryIds.some(id => categoryIds.includes(id))) &&
      (!groupIds || isFollowedBy(offer, groupIds)) &&
      keywords.every(keyword => offer.keywords.includes(keyword)) &&
      skills.every(skill => offer.skills.includes(skill)) &&
      (!type || training.type === type) &&
      price >= minPrice &&
      price <= maxPrice &&
      (!certifying || training.certificate !== undefined) &&
      (!matchesSession || upcomingSessionsOf(state, offer).some(matchesSession))
    );
  };
};

const readOrder = (query: Fields) => {
  const isByName = oneOf(query, 'sort', ['name', 'createdate']) === 'name';
  const direction = oneOf(query, 'order', ['asc', 'desc']) === 'asc' ? 1 : -1;
  // A larger age is older, so asc puts the oldest first and desc the newest.
  return (a: Offer, b: Offer) =>
    direction * (isByName ? a.training.title.localeCompare(b.training.title) : ageOf(b) - ageOf(a));
};

/**
 * The answer false means no upcoming sessions, as opposed to full ones. Two sessions with 8 of 8
 * and 3 of 8 seats taken give some-seats.
 */
const availabilityOf = (sessions: Session[]) => {
  if (sessions.length === 0) return false;
  const open = sessions.filter(({ taken, seats }) => taken < seats).length;
  if (open === 0) return 'no-seats';
  return open === sessions.length ? 'all-seats' : 'some-seats';
};

/**
 * The creation date is derived from the age, three days per place, so it agrees with the sort by
 * createdate: the newest offer is dated one day back, the third seven. The favorite id joins
 * training and learner, so 2012 for learner 7 gives 201207, and is unambiguous while learner ids
 * stay below 100.
 */
const summaryOf = (caller: Caller, offer: Offer) => {
  const { id, training } = offer;
  return {
    trainingId: String(id),
    trainingTitle: training.title,
    trainingDuration: training.minutes,
    trainingCreateDate: serverDate(timeOf([0, 8]) - (1 + 3 * ageOf(offer)) * DAY),
    trainingImgUrl: training.imageUrl,
    trainingImgUrlTablet: training.imageUrl,
    type: training.type,
    trainingCatalogname: training.external?.catalogName ?? null,
    trainingfavoriteId: choicesOf(caller).favoriteIds.includes(id) ? id * 100 + caller.learner.id : null,
    isRecommended: offer.isRecommended ? 1 : 0,
    sessionsubscribe_permission: !offer.isClosed,
    sessionAvailabilityType: availabilityOf(upcomingSessionsOf(caller.state, offer)),
    ...audienceOf(offer),
  };
};

const unique = (names: string[]) => [...new Set(names)].sort();

/**
 * Built from the learner's whole catalog and not from the results, so the choices don't shrink as
 * filters are set. The ids of keywords and skills are just places in the sorted list; the search
 * matches them by name. The 0 in the highest price keeps an empty catalog from giving -Infinity.
 */
const filterChoicesOf = ({ state, learner }: Caller) => {
  const all = offersOf(learner);
  const sessions = all.flatMap(offer => upcomingSessionsOf(state, offer));
  return {
    categories: categories.map(({ id, name, imageUrl }) => ({
      parent: {
        trainingcategoryId: id,
        trainingcategoryName: name,
        imageUrl,
        nbInCategory: all.filter(({ training }) => training.categoryIds.includes(id)).length,
      },
    })),
    mostUsedKeywords: unique(all.flatMap(({ keywords }) => keywords)).map((name, index) => ({
      id: index + 1,
      name,
    })),
    skills: unique(all.flatMap(({ skills }) => skills)).map((title, index) => ({ id: index + 1, title })),
    locations: unique(sessions.flatMap(({ location }) => location ?? [])).map(name => ({
      sessionLocationName: name,
    })),
    languages: sessionLanguages.map(({ id, name }) => ({
      sessionIdLanguage: id,
      sessionLanguageTraduce: name,
    })),
    maxTrainingPrice: Math.max(0, ...all.map(({ price = 0 }) => price)).toFixed(2),
    followedMyGroups: learner.groups.map(({ id, name, imgUrl }) => ({ id, name, avatar: imgUrl })),
  };
};

const homeSectionsOf = (caller: Caller) => {
  const sections = sectionsOf(caller);
  const startOf = (name: string) =>
    sections[name]?.slice(0, HOME_SECTION_SIZE).map(offer => summaryOf(caller, offer));
  return {
    myfavorites: startOf('favorites'),
    newtrainings: startOf('new-trainings'),
    mygroupstrainings: startOf('my-groups-trainings'),
    recommendedtrainings: startOf('recommended'),
  };
};

export const searchEndpoint = route(
  'GET',
  '/trainings/Catalog/getCatalogSearchTrainingsForMobile',
  signedIn,
  call => {
    const { state, learner, query } = call;
    refuseUnknownFields(query, PARAMETERS);
    const section = optionalText(query, 'catalogSection');
    const searched = section === undefined ? offersOf(learner) : sectionsOf(call)[section];
    // An unknown name gives undefined. The array test also refuses names that every object
    // inherits, such as constructor, which would give a function.
    if (!Array.isArray(searched)) throw malformed(`There is no catalog section "${section}"`);
    // The filter makes a new array. Sorting the catalog itself would change what ageOf returns.
    const found = searched.filter(readFilter(state, query)).sort(readOrder(query));
    // A request with a cursor is for a later page and leaves out the choices and home sections, as
    // spreading false adds nothing.
    return {
      ...cursorPage(query, found, offer => summaryOf(call, offer)),
      ...(!query.after && filterChoicesOf(call)),
      ...(!query.after && !section && homeSectionsOf(call)),
      myfavoritesIds: choicesOf(call).favoriteIds,
    };
  },
);
