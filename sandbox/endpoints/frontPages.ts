import { privacyPolicy } from '../data/privacyPolicy';
import { termsOfUse } from '../data/termsOfUse';
import { certificatesOf } from '../features/learning/results';
import { anyone } from '../http/access';
import { text } from '../http/fields';
import { escapeHtml, page } from '../http/page';
import { redirect } from '../http/reply';
import { route } from '../http/router';
import { learnerById, learnerByName, nameOf } from '../learners';
import { setPassword } from '../passwords';
import { grantTokens, learnerByAccessToken } from '../sessions';

const identityProviderPage = (message = '') =>
  page(
    'Sign in with your company account',
    `<p class="error">${escapeHtml(message)}</p>
<form method="post" action="/front/SigninSaml/mobile">
<label>User name<input name="username" autocapitalize="none" autocomplete="username" required></label>
<label>Password<input name="password" type="password" autocomplete="current-password" required></label>
<button>Sign in</button>
</form>`,
  );

export const frontPageEndpoints = [
  route('GET', '/front/SigninSaml/login/mobile', anyone, () => identityProviderPage()),
  /** The identity provider's callback. Passes the tokens to the app in the URL fragment. */
  route('POST', '/front/SigninSaml/mobile', anyone, ({ state, companies, body: { fields } }) => {
    const learner = learnerByName(state, text(fields, 'username'));
    const company = companies.find(({ subdomain }) => subdomain === learner?.company);
    const isKnown = learner && learner.password === text(fields, 'password');
    if (!isKnown || !company?.signInMethods.includes('sso'))
      return identityProviderPage('Unknown user or password.');
    const tokens = encodeURIComponent(JSON.stringify(grantTokens(state, learner)));
    return redirect(`/front/SigninSaml/signed-in#${tokens}`);
  }),
  route('GET', '/front/SigninSaml/signed-in', anyone, () => page('You are signed in', '<p>One moment …</p>')),
  /** Target of the link in the password reset email. */
  route('GET', '/front/reset/:id', anyone, ({ path }) =>
    page(
      'Choose a new password',
      `<form method="post" action="${path}">
<label>New password<input name="password" type="password" autocomplete="new-password" required></label>
<button>Save</button>
</form>`,
    ),
  ),
  route('POST', '/front/reset/:id', anyone, ({ state, param, body: { fields } }) => {
    const learner = learnerById(state, Number(param('id')));
    if (learner) setPassword(learner, text(fields, 'password'));
    return page('Your new password is saved', '<p>You can sign in to the application now.</p>');
  }),
  route('GET', '/front/Information/termsofsale', anyone, () => page('Terms of use', termsOfUse)),
  route('GET', '/front/privacy-policy', anyone, () => page('Privacy policy', privacyPolicy)),
  route('GET', '/front/about', anyone, () =>
    page(
      'Mellby Academy',
      '<p>Trainings for everyone who advises our customers, in branches and on the phone.</p>',
    ),
  ),
  route('GET', '/front/CertificateAdministration/viewMobile/:id', anyone, ({ state, param, query }) => {
    const learner = learnerByAccessToken(state, text(query, 'token'));
    const earned = learner ? certificatesOf(state, learner) : [];
    const certificate = earned.find(({ id }) => String(id) === param('id'));
    if (!learner || !certificate)
      return page('This certificate cannot be shown', '<p>Sign in and try again.</p>');
    const picture = certificate.imgUrl && `<img alt="" width="200" src="${certificate.imgUrl}">`;
    return page(certificate.name, `${picture}<p>Awarded to ${escapeHtml(nameOf(learner))}.</p>`);
  }),
];
