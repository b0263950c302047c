const ABSOLUTE = /^([/\\]|[a-z]:)/i;

/** Throws for an entry that would be written outside the target directory. */
export const checkEntryPath = (path: string) => {
  if (ABSOLUTE.test(path) || path.split(/[/\\]/).includes('..')) {
    throw new Error(`The archive entry "${path}" leaves its folder`);
  }
};
