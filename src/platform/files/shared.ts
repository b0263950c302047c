/**
 * File APIs parse a URI, which drops white space, turns "\" into "/" and decodes dots and slashes. So a name that
 * comes from outside can lead to other directories in many spellings.
 */
export const checkPath = (uri: string) => {
  const path = uri
    .replace(/[\u0000-\u0020]/g, '')
    .replace(/%2e/gi, '.')
    .replace(/%2f/gi, '/');
  if (path.split(/[/\\?#]/).includes('..')) throw new Error(`"${uri}" leads out of its directory`);
};
