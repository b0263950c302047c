/**
 * Babel plugin: a file named `*.page.js` runs inside a web view, so the app gets its text, as the export `source`.
 * Declare that export in a `*.page.d.ts` beside it.
 */
module.exports = ({ template, types }) => ({
  visitor: {
    Program(program, { filename, file }) {
      if (!filename?.endsWith('.page.js')) return;
      const text = types.stringLiteral(file.code);
      for (const statement of program.get('body')) statement.remove();
      program.pushContainer('body', template.statement.ast`exports.source = ${text};`);
    },
  },
});
