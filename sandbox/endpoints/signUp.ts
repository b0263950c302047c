/*
 * Creates and activates accounts, and helps people who forgot their platform or password.
 * readSignUp turns a form into a learner without storing it; the sign-up route then adds the
 * learner and queues a mail. The link in that mail leads to the activation route, which makes the
 * account active. Mails are entries in state.mails, so a flow continues when somebody follows the
 * link found there. The check for a taken name serves both the early query and the sign-up itself.
 */
import { readCustomFields } from '../customFields';
import type { Company } from '../data/companies';
import { languages } from '../data/languages';
import { createLearner, type Learner } from '../data/learners';
import { anyone, application, applicationOfCompany } from '../http/access';
import { type Fields, oneOf, text } from '../http/fields';
import { malformed, Refusal } from '../http/refusal';
import { Reply } from '../http/reply';
import { route } from '../http/router';
import { learnerById, learnerOf } from '../learners';
import { checkPassword } from '../passwords';
import type { State } from '../state';

/**
 * The name is looked up within one company, so the same address can have accounts at several
 * companies. The reminder route below relies on this when it goes through all of them.
 */
const refuseTakenName = (state: State, company: Company, username: string) => {
  if (learnerOf(company, state, username)) throw new Refusal('User already exists', { status: 409 });
};

/**
 * Compares as text, so for the id 12 the value "12" passes and "012" does not.
 */
const checkCompanyId = (value: string, { id }: Company) => {
  if (value !== String(id)) throw malformed(`The company id is ${id}, not "${value}"`);
};

/**
 * Changes no state itself: a form refused at any step leaves no learner and no mail behind. The
 * form's own consistency is checked first, then the name, then the password rules of the company.
 */
const readSignUp = (state: State, company: Company, form: Fields): Learner => {
  const username = text(form, 'username');
  const password = text(form, 'password');
  if (text(form, 'email') !== username) throw malformed('The username must be the e-mail address');
  checkCompanyId(text(form, 'idcompany'), company);
  checkCompanyId(text(form, 'idcompanytmp'), company);
  // Called for its check alone; the value is not used.
  oneOf(form, 'sendJson', ['true']);
  // A company without a partner does not look at this field at all.
  if (company.partnerId !== null) oneOf(form, 'idpartner', [String(company.partnerId)]);
  // The ids are offered as text because form values are text. The result stays text, which is why
  // the locale is found below by comparing String(id).
  const languageId = oneOf(
    form,
    'idlanguage',
    languages.map(({ id }) => String(id)),
  );
  if (text(form, 'confirmPassword') !== password) throw new Refusal('Passwords differ', { status: 400 });
  refuseTakenName(state, company, username);
  checkPassword(password, company);
  // The new id is one above the highest, so ids 3 and 7 lead to 8 and gaps are not filled. This
  // needs at least one learner in the state.
  return createLearner(
    {
      id: Math.max(...state.learners.map(({ id }) => id)) + 1,
      username,
      firstname: text(form, 'firstname'),
      lastname: text(form, 'lastname'),
    },
    {
      company: company.subdomain,
      email: username,
      password,
      locale: languages.find(({ id }) => String(id) === languageId)?.locale,
      account: 'not_activated',
      customFields: readCustomFields(form, company),
    },
  );
};

export const signUpEndpoints = [
  route('GET', '/customfields/getCustomfieldsForSignup', applicationOfCompany, ({ company }) =>
    company.customFields.filter(({ atSignUp }) => atSignUp),
  ),
  route('GET', '/users/isUniqueUser', applicationOfCompany, ({ state, company, query }) => {
    checkCompanyId(text(query, 'idcompany'), company);
    refuseTakenName(state, company, text(query, 'username'));
    return true;
  }),
  route('POST', '/users', applicationOfCompany, ({ state, company, origin, body: { fields } }) => {
    // Runs before both pushes, so the mail is queued only for a learner who was accepted.
    const learner = readSignUp(state, company, fields);
    state.learners.push(learner);
    state.mails.push({
      to: learner.email,
      subject: 'Activate your account',
      link: `${origin}/front/activate/${learner.id}`,
    });
    return { id: learner.id, username: learner.username };
  }),
  route('GET', '/front/activate/:id', anyone, ({ state, param }) => {
    // A path part that is no number becomes NaN, which equals no id, and so ends in the 404.
    const learner = learnerById(state, Number(param('id')));
    if (!learner) throw new Refusal('Unknown account', { status: 404 });
    learner.account = 'active';
    return new Reply(
      `Your account is active, ${learner.firstname}. You can sign in now.`,
      'text/plain; charset=utf-8',
    );
  }),
  route('GET', '/users/sendSubDomainRemindMail', application, ({ state, companies, query }) => {
    const username = text(query, 'username');
    // Without a match no mail is queued and the answer is an empty list. With several, one mail
    // goes out per company.
    const found = companies.filter(company => learnerOf(company, state, username));
    for (const { name, subdomain } of found) {
      state.mails.push({ to: username, subject: `Your platform at ${name}`, link: subdomain });
    }
    return found.map(({ subdomain }) => subdomain);
  }),
  route(
    'POST',
    '/users/ResetPassword/postUsername',
    applicationOfCompany,
    ({ state, company, origin, body }) => {
      const learner = learnerOf(company, state, text(body.fields, 'username_password_recovery'));
      if (!learner) throw new Refusal('Unknown user', { status: 404 });
      // The password stays unchanged here; the request does no more than queue the mail with the
      // link.
      state.mails.push({
        to: learner.username,
        subject: 'Choose a new password',
        link: `${origin}/front/reset/${learner.id}`,
      });
      return true;
    },
  ),
];
