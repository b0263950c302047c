import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { Linter, type Rule } from 'eslint';

import { noCycle } from './noCycle';

it.each([
  ['c.ts', "import {\n  a,\n} from './a';", 1],
  ['c.web.tsx', "export * from './a';", 1],
  ['c.ts', "import './a';", 1],
  ['c.ts', "import type { A } from './a';", 0],
  ['c.ts', "export const load = () => import('./a');", 0],
  ['c.ts', "import './b';", 0],
])('when a imports b, b imports %s, and that contains %j, reports %i cycles', (name, text, count) => {
  const directory = mkdtempSync(join(tmpdir(), 'cycle-'));
  const files = { 'a.ts': "import { b } from './b';", 'b.ts': "export { c } from './c';", [name]: text };
  for (const [file, content] of Object.entries(files)) writeFileSync(join(directory, file), content);

  const linter = new Linter({ configType: 'eslintrc' });
  linter.defineRule('no-cycle', noCycle as Rule.RuleModule);
  const messages = linter.verify(
    files['a.ts'],
    { parserOptions: { ecmaVersion: 2024, sourceType: 'module' }, rules: { 'no-cycle': 'error' } },
    join(directory, 'a.ts'),
  );
  rmSync(directory, { recursive: true });
  expect(messages.map(({ ruleId }) => ruleId)).toEqual(Array(count).fill('no-cycle'));
});
