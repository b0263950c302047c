const ABSOLUTE = /^([/\\]|[a-z]:)/i;

export const isDirectory = (path: string) => /[/\\]$/.test(path);

/** Throws for an archive without files, and for an entry that would be written outside the target directory. */
export const checkEntries = (paths: string[]) => {
  for (const path of paths) {
    if (ABSOLUTE.test(path) || path.split(/[/\\]/).includes('..')) {
      throw new Error(`The archive entry "${path}" leaves its folder`);
    }
  }
  if (paths.every(isDirectory)) throw new Error('The archive holds no files');
};

/** The letters of code page 437 from 0x80 on, in which Windows writes entry names. */
const DOS_LETTERS = 'ÇüéâäàåçêëèïîìÄÅÉæÆôöòûùÿÖÜ¢£¥₧ƒáíóúñÑ';

/**
 * fflate reads a name without the UTF-8 flag as Latin-1, and iOS any that isn't UTF-8. Such a name is UTF-8 after all,
 * or code page 437.
 */
const decodeName = (name: string) => {
  if (/[\u0100-\uffff]/.test(name)) return name;
  try {
    const bytes = Uint8Array.from(name, letter => letter.charCodeAt(0));
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    if (!/[\x80-\x9f]/.test(name)) return name;
    return name.replace(/[\x80-\xa5]/g, letter => DOS_LETTERS.charAt(letter.charCodeAt(0) - 0x80));
  }
};

/** Without empty and "." segments. */
export const cleanPath = (path: string) =>
  path
    .split('/')
    .filter(segment => segment !== '' && segment !== '.')
    .join('/');

/** An entry's path as the pages of a package link to it. */
export const linkedPathOf = (path: string) => cleanPath(decodeName(path).normalize().replaceAll('\\', '/'));
