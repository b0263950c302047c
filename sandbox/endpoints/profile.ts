/*
 * Serves the signed-in learner's own profile: reading it, changing its fields and picture, reading
 * the custom fields and recording a date. The handlers get the learner from the access check and
 * write to that object in place, so profileOf needs no separate store to read from. A picture is
 * kept in state.uploads, while the learner holds just its address.
 */
import { readCustomFields } from '../customFields';
import type { Learner } from '../data/learners';
import { serverDate } from '../dates';
import { certificatesOf, trainingStatisticsOf } from '../features/learning/results';
import { documentsOf } from '../features/legalDocuments/data';
import { objectivesSummaryOf } from '../features/objectives/progress';
import { signedIn } from '../http/access';
import { file, oneOf, text } from '../http/fields';
import { malformed } from '../http/refusal';
import { route } from '../http/router';
import { nameOf } from '../learners';
import type { State } from '../state';

/**
 * Used twice: the profile sends this list to the client, and the update accepts a time zone from
 * the same list, so what is offered and what is allowed stay equal.
 */
const TIME_ZONES = [
  'Africa/Casablanca',
  'America/New_York',
  'America/Sao_Paulo',
  'Asia/Dubai',
  'Asia/Tokyo',
  'Australia/Sydney',
  'Europe/Berlin',
  'Europe/Lisbon',
  'Europe/London',
  'Europe/Paris',
  'Pacific/Auckland',
  'UTC',
];

/**
 * The order counts, because the profile route compares the whole list as one comma-joined text.
 */
const OBJECTIVE_TYPES = ['finished', 'finished_objective', 'timespent_real', 'timespent_eduduration'];

/**
 * An empty phone number goes out as false. In the statistics the computed training figures are
 * spread last, so they win over stored ones of the same name.
 */
const profileOf = (state: State, learner: Learner, partnerId: number | null) => ({
  user: {
    id: learner.id,
    partnerId,
    username: learner.username,
    displayName: nameOf(learner),
    firstname: learner.firstname,
    lastname: learner.lastname,
    email: learner.email,
    phonenumber: learner.phonenumber || false,
    timezone: learner.timezone,
    description: learner.description,
    imgUrl: learner.imgUrl,
    hidebexa: learner.hidebexa,
    lastbotproactivemessageactiondate: learner.lastbotproactivemessageactiondate,
    idrole: 4,
    roleName: 'learner',
    roleNewName: 'Learner',
  },
  timezones: TIME_ZONES,
  certificates: certificatesOf(state, learner),
  groups: learner.groups,
  statistics: { ...learner.statistics, ...trainingStatisticsOf(state, learner) },
  roles: { isLearner: true },
  objectives: objectivesSummaryOf(state, learner),
  documents: { nbTotal: documentsOf(learner).length },
});

export const profileEndpoints = [
  route('GET', '/mobiles/getUserProfile', signedIn, ({ state, learner, company, query }) => {
    // String joins an array with commas, so repeated parameters and a single comma-separated value
    // both match. Another order, a missing entry or no parameter at all is refused.
    if (String(query.objectiveTypes) !== String(OBJECTIVE_TYPES)) {
      throw malformed(`objectiveTypes must list ${OBJECTIVE_TYPES.join(', ')}`);
    }
    return profileOf(state, learner, company.partnerId);
  }),
  route('PUT', '/users/current', signedIn, ({ learner, company, body: { fields } }) => {
    // The object is complete before anything is assigned, so if one of these reads throws, the
    // learner still has the old values.
    const changes = {
      email: text(fields, 'email'),
      firstname: text(fields, 'firstname'),
      lastname: text(fields, 'lastname'),
      timezone: oneOf(fields, 'timezone', TIME_ZONES),
      phonenumber: text(fields, 'phonenumber'),
      description: text(fields, 'description'),
    };
    Object.assign(learner, changes);
    // Merges into the stored custom fields: those that the result does not mention keep their
    // value.
    Object.assign(learner.customFields, readCustomFields(fields, company));
    return changes;
  }),
  route('POST', '/mobiles/updateUserProfileImage', signedIn, ({ state, learner, body: { fields } }) => {
    const picture = file(fields, 'file');
    oneOf(fields, 'bucket', ['picture']);
    const folder = oneOf(fields, 'path', ['users/']);
    if (!picture.type.startsWith('image/'))
      throw malformed(`A picture cannot be of the type "${picture.type}"`);
    if (picture.bytes.length === 0) throw malformed('The picture is empty');
    // The folder already ends in a slash. Learner 7 sending me.png at time 1700000000000 gets
    // pictures/users/7-1700000000000-me.png, so a later upload gets a new address instead of
    // replacing the old file.
    const stored = `pictures/${folder}${learner.id}-${Date.now()}-${picture.fileName}`;
    state.uploads.set(stored, picture);
    learner.imgUrl = `{{origin}}/storage/${stored}`;
    return { imgUrl: learner.imgUrl };
  }),
  route('GET', '/customfields/getCustomfieldsForUserAccount/:id', signedIn, ({ learner, company, param }) => {
    if (param('id') !== String(learner.id)) throw malformed('A learner reads only their own custom fields');
    // A custom field without a stored value is sent as false, whereas a stored empty text or 0
    // stays as it is.
    return {
      customfields: company.customFields.map(field => ({
        ...field,
        selectedValue: learner.customFields[field.customfieldId] ?? false,
      })),
    };
  }),
  route('PUT', '/mobiles/updateLastBotProactiveMessageActionDate', signedIn, ({ learner }) => {
    learner.lastbotproactivemessageactiondate = serverDate(new Date());
    return { date: learner.lastbotproactivemessageactiondate };
  }),
];
