import type { Company } from './data/companies';
import type { Learner } from './data/learners';
import { Refusal } from './http/refusal';

const BANNED_PASSWORDS = ['password1', 'qwerty123', 'tindral1', 'welcome1'];

const REQUIRED = new Map<unknown, RegExp[]>([
  ['alphanum', [/\d/, /[a-z]/i]],
  ['special', [/\d/, /[a-z]/i, /[!@#$%^&*\-_()/[\]+]/]],
]);

export const isBanned = (password: string) => BANNED_PASSWORDS.includes(password.toLowerCase());

export const wasUsedBefore = ({ password, formerPasswords }: Learner, candidate: string) =>
  [password, ...formerPasswords].includes(candidate);

/** Applies the company's password policy. A new user has no former passwords. */
export const checkPassword = (password: string, { settings }: Company, learner?: Learner) => {
  const {
    passwordminlength,
    passwordtype,
    passwordrepeatedcharlimit = 0,
    passwordbannedlist,
    passwordreuselimit,
  } = settings.authenticationregistration ?? {};
  if (password.length < Number(passwordminlength ?? 8))
    throw new Refusal('Password too short', { status: 400 });
  const misses = (REQUIRED.get(passwordtype) ?? []).some(expression => !expression.test(password));
  if (misses) throw new Refusal('Password too simple', { status: 400 });
  const repeats = [...password.matchAll(/(.)\1*/gu)].map(([repeat]) => repeat.length);
  if (passwordrepeatedcharlimit && Math.max(...repeats) > Number(passwordrepeatedcharlimit))
    throw new Refusal('Password too repetitive', { status: 400 });
  if (passwordbannedlist && isBanned(password)) throw new Refusal('Password banned', { status: 400 });
  if (passwordreuselimit && learner && wasUsedBefore(learner, password))
    throw new Refusal('Password already used', { status: 400 });
};

export const setPassword = (learner: Learner, password: string) => {
  learner.formerPasswords.unshift(learner.password);
  learner.password = password;
  learner.shouldChangePassword = false;
  learner.passwordExpired = false;
};
