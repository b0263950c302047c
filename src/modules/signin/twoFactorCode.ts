const CODE_LENGTH = 6;

/** Arabic, Persian and full-width digits. In each block, the code of the zero is a multiple of 16. */
const OTHER_DIGITS = /[\u0660-\u0669\u06F0-\u06F9\uFF10-\uFF19]/g;

/** The digits of a code that was typed, or pasted with spaces or words around it. */
export const readTwoFactorCode = (text: string) =>
  text
    .replace(OTHER_DIGITS, digit => String(digit.charCodeAt(0) % 16))
    .replace(/\D/g, '')
    .slice(0, CODE_LENGTH);
