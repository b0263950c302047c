const { readFileSync } = require('node:fs');

const SUFFIX = '?raw';

/**
 * Babel plugin: `import source from 'library/file.js?raw'` becomes the file's text, for scripts that run inside a
 * web view. Only for installed packages: the bundler's cache does not notice when the file changes.
 */
module.exports = ({ types }) => ({
  visitor: {
    Program(program) {
      for (const statement of program.get('body')) {
        const request = statement.isImportDeclaration() ? statement.node.source.value : '';
        if (!request.endsWith(SUFFIX)) continue;
        const text = readFileSync(require.resolve(request.slice(0, -SUFFIX.length)), 'utf8');
        const { name } = statement.node.specifiers[0].local;
        const constant = types.variableDeclarator(types.identifier(name), types.stringLiteral(text));
        statement.remove();
        const [inserted] = program.unshiftContainer('body', types.variableDeclaration('const', [constant]));
        program.scope.registerDeclaration(inserted);
      }
    },
  },
});
