/**
 * Builds the learner accounts of three companies as in-memory records, each made by laying an
 * identity and a few overrides over one set of defaults. The records are created when the module
 * loads, first in small groups by purpose and then joined into one list. Sign-in outcomes are
 * plain data on the record, such as account state, admission result and failed attempts, so a new
 * case needs only another record. One-time tokens refer to learners by username.
 */
export const PASSWORD = 'Welcome-2026';

/**
 * The double braces have no dollar sign, so {{origin}} stays in the string as literal text.
 * Whoever serves these records has to put the real origin in its place.
 */
const picture = (name: string) => `{{origin}}/storage/pictures/${name}.jpg`;

const groups = [
  { id: 31, name: 'Store team Leeds', imgUrl: picture('group-store') },
  { id: 32, name: 'First aiders', imgUrl: picture('group-first-aid') },
  { id: 33, name: 'Spring season 2026', imgUrl: false },
];

const certificates = [
  { id: 501, name: 'Rope and harness, level 1', imgUrl: picture('badge-rope') },
  { id: 502, name: 'Fire safety', imgUrl: false },
  { id: 503, name: 'Boot fitting', imgUrl: picture('badge-boots') },
];

/**
 * Defaults for a new account, and also the source of the Learner type: a field added here becomes
 * part of every learner. The casts are needed because the bare values would infer too narrow or
 * too wide a type, such as plain string for account instead of its three states.
 */
const newLearner = {
  company: 'tindral',
  password: PASSWORD,
  formerPasswords: [] as string[],
  email: '',
  phonenumber: '',
  description: '',
  timezone: 'Europe/London',
  locale: 'en-US',
  imgUrl: '',
  /** Decides the result of the password grant. */
  account: 'active' as 'active' | 'not_activated' | 'suspended',
  failedSignIns: 0,
  twoFactorCode: '',
  /** The result of the admission check that follows every grant. */
  admission: 'ok',
  shouldChangePassword: false,
  passwordExpired: false,
  shouldAcceptTerms: false,
  hidebexa: false,
  lastbotproactivemessageactiondate: null as string | null,
  online: false,
  groups: [] as typeof groups,
  certificates: [] as typeof certificates,
  statistics: { nbPendingEvaluations: 0 },
  /** Display values by custom field id; a choice is stored as its label. */
  customFields: {} as Record<string, string>,
};

type Identity = { id: number; username: string; firstname: string; lastname: string };

export type Learner = Identity & typeof newLearner;

/**
 * Later spreads win, so details override the defaults. The clone gives each learner its own arrays
 * and objects; without it, adding a group to one newcomer would add it to others too. The merge is
 * shallow: a nested object in details replaces the default one whole, so a partial statistics
 * object would lose the remaining counts.
 */
export const createLearner = (identity: Identity, details: Partial<typeof newLearner> = {}): Learner => ({
  ...structuredClone(newLearner),
  ...identity,
  ...details,
});

/**
 * The fullest record, with groups, certificates and a value for each of the four account fields.
 * Choices are stored by label, so Leeds and North must stay spelled as they are in the lists of
 * custom field choices.
 */
const maya = createLearner(
  { id: 42, username: 'learner', firstname: 'Maya', lastname: 'Lindqvist' },
  {
    email: 'maya.lindqvist@tindral.example',
    phonenumber: '+44 113 496 0142',
    description: 'Climbing wall on Tuesdays, boot fitting the rest of the week.',
    imgUrl: picture('portrait-maya'),
    formerPasswords: ['Welcome-2025', 'Welcome-2024'],
    online: true,
    groups,
    certificates,
    statistics: { nbPendingEvaluations: 2 },
    customFields: { 7: '2021/03/15', 9: 'Leeds', 12: 'North', 15: 'T-20417' },
  },
);

/**
 * Three locales and time zones, one of them written from right to left. Jonas receives the same
 * groups array as Maya, because only defaults are cloned: a group pushed onto one record would
 * appear on both.
 */
const colleagues = [
  createLearner(
    { id: 43, username: 'jonas', firstname: 'Jonas', lastname: 'Brandt' },
    { locale: 'de-DE', timezone: 'Europe/Berlin', imgUrl: picture('portrait-jonas'), online: true, groups },
  ),
  createLearner(
    { id: 44, username: 'amina', firstname: 'Amina', lastname: 'El Idrissi' },
    { locale: 'ar-SA', timezone: 'Africa/Casablanca', imgUrl: picture('portrait-amina'), online: true },
  ),
  createLearner(
    { id: 45, username: 'tomas', firstname: 'Tomás', lastname: 'Ferreira da Conceição' },
    { locale: 'pt-PT', timezone: 'Europe/Lisbon', imgUrl: picture('portrait-tomas') },
  ),
];

/** One account for each condition that can block or interrupt a sign-in. */
const specialCases = [
  createLearner(
    { id: 51, username: 'new.password', firstname: 'Noor', lastname: 'Visser' },
    { shouldChangePassword: true },
  ),
  createLearner(
    { id: 52, username: 'expired.password', firstname: 'Edgar', lastname: 'Poole' },
    { shouldChangePassword: true, passwordExpired: true, shouldAcceptTerms: true },
  ),
  createLearner(
    { id: 53, username: 'terms', firstname: 'Tess', lastname: 'Okafor' },
    { shouldAcceptTerms: true },
  ),
  createLearner({ id: 54, username: 'locked', firstname: 'Lars', lastname: 'Holm' }, { failedSignIns: 5 }),
  createLearner(
    { id: 55, username: 'inactive', firstname: 'Ines', lastname: 'Duval' },
    { account: 'not_activated' },
  ),
  createLearner(
    { id: 56, username: 'suspended', firstname: 'Sven', lastname: 'Aalto' },
    { account: 'suspended' },
  ),
  createLearner(
    { id: 57, username: 'blocked.ip', firstname: 'Bruno', lastname: 'Keller' },
    { admission: 'NOT_ALLOWED_IP' },
  ),
  createLearner(
    { id: 58, username: 'expired.plan', firstname: 'Elif', lastname: 'Demir' },
    { admission: 'EXPIRED_SURF_NON_ADMIN' },
  ),
  createLearner(
    { id: 59, username: 'expired.plan.admin', firstname: 'Ada', lastname: 'Rossi' },
    { admission: 'EXPIRED_SURF_ADMIN' },
  ),
  createLearner(
    { id: 60, username: 'user.limit', firstname: 'Uma', lastname: 'Patel' },
    { admission: 'ACTIVE_EXCEEDED' },
  ),
  createLearner(
    { id: 61, username: 'no.credit', firstname: 'Nico', lastname: 'Marin' },
    { admission: 'CREDIT_EXCEEDED' },
  ),
];

/** One with nothing assigned, and one with a very large training and more than a page of paths. */
const extremes = [
  createLearner({ id: 46, username: 'newcomer', firstname: 'Nell', lastname: 'Ashworth' }),
  createLearner({ id: 47, username: 'veteran', firstname: 'Viktor', lastname: 'Sandberg' }),
];

/**
 * Overrides the default company, and is the one record with a two-factor code and with hidebexa
 * switched on. One of the one-time tokens below points to its username.
 */
const mellbyLearners = [
  createLearner(
    { id: 71, username: 'twofactor', firstname: 'Freya', lastname: 'Whitcombe' },
    { company: 'mellby', email: 'freya.whitcombe@mellby.example', twoFactorCode: '246810', hidebexa: true },
  ),
];

const student = createLearner(
  { id: 70, username: 'student', firstname: 'Solène', lastname: 'Le Goff' },
  { company: 'kermoor', locale: 'fr-FR', timezone: 'Europe/Paris' },
);

/**
 * Ids and usernames are unique across the whole list, whichever company a learner belongs to, and
 * a new record has to keep them so. The tokens below find their learner by username, so renaming
 * one there means renaming it here.
 */
export const learners = [maya, ...colleagues, ...extremes, ...specialCases, student, ...mellbyLearners];

/** Single-use tokens for QR codes and sign-in links. */
export const oneTimeTokens = [
  ['scan-learner', 'learner'],
  ['link-learner', 'learner'],
  ['scan-twofactor', 'twofactor'],
  ['scan-blocked', 'blocked.ip'],
] as const;
