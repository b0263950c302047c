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
