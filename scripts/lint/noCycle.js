/**
 * Rejects circular imports. `import/no-cycle` parses every file that it reaches, which took more than half of
 * the lint run; this rule only reads the import lines.
 */
const { existsSync, readFileSync } = require('node:fs');
const { dirname, relative, resolve } = require('node:path');

/** Type imports are erased and dynamic imports run later, so neither affects the load order. */
const STATIC_IMPORT = /^(?:import|export) (?!type )(?:[^;'=]*? from )?'([.#][^']*)';/gm;

const SUFFIXES = ['', '/index'].flatMap(base =>
  ['', '.web', '.ios', '.android'].flatMap(platform =>
    ['.ts', '.tsx', '.js'].map(extension => base + platform + extension),
  ),
);

const filesByPath = new Map();
const importsByFile = new Map();

/** Every platform's version of a module. */
const findFiles = (from, source) => {
  const path = source.startsWith('#/') ? resolve('src', source.slice(2)) : resolve(dirname(from), source);
  if (!filesByPath.get(path)?.length) {
    const candidates = SUFFIXES.map(suffix => path + suffix);
    filesByPath.set(path, candidates.filter(existsSync));
  }
  return filesByPath.get(path);
};

const readImports = (file, text) =>
  [...text.matchAll(STATIC_IMPORT)].flatMap(({ 1: source, index }) =>
    findFiles(file, source).map(target => ({ target, index })),
  );

const importsOf = file => {
  if (!importsByFile.has(file)) importsByFile.set(file, readImports(file, readFileSync(file, 'utf8')));
  return importsByFile.get(file);
};

/** The chain of imports that leads from one file to another, if there is one. */
const findChain = (from, to, visited) => {
  if (from === to) return [to];
  if (visited.has(from)) return undefined;
  visited.add(from);
  for (const { target } of importsOf(from)) {
    const chain = findChain(target, to, visited);
    if (chain) return [from, ...chain];
  }
  return undefined;
};

const noCycle = {
  meta: { type: 'problem', schema: [] },
  create: ({ filename, sourceCode, report }) => ({
    Program: () => {
      // An editor keeps the cache alive, and lints every file that changes.
      importsByFile.set(filename, readImports(filename, sourceCode.text));
      const visited = new Set();
      for (const { target, index } of importsOf(filename)) {
        const chain = findChain(target, filename, visited)?.map(file => relative('.', file));
        if (!chain) continue;
        report({ loc: sourceCode.getLocFromIndex(index), message: `Circular import: ${chain.join(' > ')}` });
      }
    },
  }),
};

module.exports = { noCycle };
