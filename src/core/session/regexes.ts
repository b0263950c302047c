export const regexContainsDigit = /[0-9]/;
/** Matches letters only, despite the name. */
export const regexContainsAlphaNum = /[a-zA-Z]/;
export const regexContainsSpecialChar = /[!@#$%^&*\-_()/[\]+]/;

const atom = '[^<>()[\\]\\\\.,;:\\s@"]+';
const address = '\\[(?:\\d{1,3}\\.){3}\\d{1,3}\\]';
const domain = '(?:[a-zA-Z\\d-]+\\.)+[a-zA-Z]{2,}';

export const regexIsEmailValid = new RegExp(`^(?:${atom}(?:\\.${atom})*|".+")@(?:${address}|${domain})$`);
