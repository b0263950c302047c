import { languages } from '../data/languages';
import { signedIn } from '../http/access';
import { oneOf, text } from '../http/fields';
import { Refusal } from '../http/refusal';
import { route } from '../http/router';
import { checkPassword, isBanned, setPassword, wasUsedBefore } from '../passwords';

const locales = languages.map(({ locale }) => locale);

export const accountEndpoints = [
  route('GET', '/mobiles/runChecksOnLoginOrReconnection', signedIn, ({ learner }) => ({
    password: {
      shouldChangePassword: learner.shouldChangePassword,
      passwordExpired: Number(learner.passwordExpired),
    },
    shouldAcceptTerms: learner.shouldAcceptTerms,
  })),
  route('PUT', '/users/ChoosePassword/putNewPassword', signedIn, ({ learner, company, body: { fields } }) => {
    oneOf(fields, 'passwordexpired', ['true', 'false']);
    const password = text(fields, 'password');
    // The client matches this exact text, including its typo.
    if (password === learner.password) throw new Refusal('Same paswword', { status: 400 });
    checkPassword(password, company, learner);
    setPassword(learner, password);
    return true;
  }),
  route('PUT', '/users/modifyPassword', signedIn, ({ learner, company, body: { fields } }) => {
    const password = text(fields, 'password');
    if (text(fields, 'current-password') !== learner.password)
      throw new Refusal('Wrong password', { status: 403 });
    if (text(fields, 'password_again') !== password) throw new Refusal('Passwords differ', { status: 400 });
    checkPassword(password, company, learner);
    setPassword(learner, password);
    return true;
  }),
  route('POST', '/users/isPasswordAlreadyUsedByUser', signedIn, ({ learner, body }) =>
    wasUsedBefore(learner, text(body.fields, 'password')),
  ),
  route('POST', '/users/isBannedPassword', signedIn, ({ body }) => isBanned(text(body.fields, 'password'))),
  route('POST', '/settings/TOS/acceptRefuseCurrentUser/accept', signedIn, ({ learner }) => {
    learner.shouldAcceptTerms = false;
    return true;
  }),
  route('GET', '/mobiles/getCurrentUserLocale', signedIn, ({ learner }) => learner.locale),
  route('PUT', '/mobiles/updateCurrentUserLocale', signedIn, ({ learner, body }) => {
    learner.locale = oneOf(body.fields, 'language', locales);
    return true;
  }),
  route('PUT', '/mobiles/updateLastLoginDate', signedIn, () => undefined),
  route('PUT', '/mobiles/requestAccountDeletion', signedIn, () => true),
];
