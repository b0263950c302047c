import {
  arePasswordsMatching,
  checkConsecutiveCharacters,
  checkPassword,
  getPasswordErrorMessage,
  getPasswordRequirementsMessage,
  validateEmail,
} from './passwordRules';

const TOO_SHORT = 'Password must contains at least 8 characters.';
const ALPHANUM = 'Password must contain at least one letter and one digit.';
const SPECIAL =
  'Password must contain at least one digit, one letter and one special char from this list: !@#$%^&*-_()/[]+';

it.each([
  ['simple', 'abcdefgh', 'abcdefgh', true, ''],
  ['simple', 'abcdefgh', 'abcdefgx', 'mismatch', 'Passwords are not matching'],
  ['simple', 'abc', 'abc', 'too_short', `${TOO_SHORT} Password can contain all characters.`],
  ['simple', 'abcdefgh', '', 'empty', `${TOO_SHORT} Password can contain all characters.`],
  ['unknown', 'a'.repeat(50), 'a'.repeat(50), true, ''],
  ['special', 'aB1-'.repeat(15), 'aB1-'.repeat(15), 'too_long', `${TOO_SHORT} ${SPECIAL}`],
  ['alphanum', 'abcdefgh', 'abcdefgh', 'no_num', `${TOO_SHORT} ${ALPHANUM}`],
  ['alphanum', '12345678', '12345678', 'no_letter', `${TOO_SHORT} ${ALPHANUM}`],
  ['alphanum', 'abcd1234', 'abcd1234', true, ''],
  ['special', 'abcd1234', 'abcd1234', 'no_special', `${TOO_SHORT} ${SPECIAL}`],
  ['special', 'abcd1234_', 'abcd1234_', true, ''],
])('checks the %s password "%s" against "%s"', (type, password, confirmation, result, message) => {
  expect(checkPassword(8, type, password, confirmation)).toBe(result);
  expect(getPasswordErrorMessage(8, type, password, confirmation)).toBe(message);
});

it.each([
  ['   ', 'simple', 0, 'Please fill this field'],
  ['abc', 'simple', 0, TOO_SHORT],
  ['abcdefgh', 'alphanum', 0, ALPHANUM],
  ['abcd1234', 'special', 0, SPECIAL],
  ['aaab1234', 'simple', 2, 'Password must not contain characters repeated more than 2 times consecutively'],
  ['aaab1234', 'simple', 3, ''],
  ['aB1-'.repeat(20), 'special', 2, ''],
  ['abc', '', 0, undefined],
])('names the first rule that "%s" breaks as %s', (password, type, limit, message) => {
  expect(getPasswordRequirementsMessage(password, type, 8, limit)).toBe(message);
});

it('counts repeated characters by code point, ignoring line breaks', () => {
  expect(checkConsecutiveCharacters('a😀😀😀', 2)).toBe(true);
  expect(checkConsecutiveCharacters('a\n\n\n', 2)).toBe(false);
  expect(checkConsecutiveCharacters(null, 2)).toBe(false);
});

it('trims passwords before comparing them', () => {
  expect(arePasswordsMatching(' secret', 'secret ')).toBeNull();
  expect(arePasswordsMatching('secret', 'Secret')).toBe('Passwords are not matching');
});

it.each([
  ['Ann.Lee@Example.COM', true],
  ['"ann lee"@example.com', true],
  ['ann@example.com ', true],
  ['ann@[999.1.1.1]', true],
  ['ann@example', false],
  ['ann..lee@example.com', false],
  ['ann@lee@example.com', false],
  ['ann@example.c0m', false],
  ['', false],
  [null, false],
])('validates %s as an email address: %s', (email, expected) => {
  expect(validateEmail(email)).toBe(expected);
});
