/**
 * Measures user-facing performance in the production web build: `npm run bench [name ...]`. With APP_DIRECTORY
 * set, it measures that export instead of building one.
 */
import { existsSync } from 'node:fs';
import { availableParallelism, loadavg } from 'node:os';

import { DIRECTORY, startJourney } from '../../tests/support/journey';
import { exportWeb } from '../exportWeb';
import { EMPTY_DIRECTORY, exportEmptyApp } from './emptyApp';
import { measureCatalog, measureMessages, measureSteps, measureTyping } from './lists';
import { type Journey, PROBE } from './probe';
import { measureScripts, measureStart } from './start';
import { measureStepChange } from './steps';

const measures: Record<string, (journey: Journey) => Promise<void>> = {
  scripts: measureScripts,
  start: measureStart,
  action: measureStepChange,
  steps: measureSteps,
  typing: measureTyping,
  messages: measureMessages,
  catalog: measureCatalog,
};

const main = async () => {
  const names = process.argv.length > 2 ? process.argv.slice(2) : Object.keys(measures);
  const wanted = names.flatMap(name => measures[name] ?? []);
  if (wanted.length < names.length) throw new Error(`The measures are: ${Object.keys(measures).join(', ')}`);

  if (!process.env.APP_DIRECTORY) exportWeb(DIRECTORY);
  if (names.includes('start') && !(process.env.APP_DIRECTORY && existsSync(EMPTY_DIRECTORY)))
    exportEmptyApp();

  for (const measure of wanted) {
    const journey = await startJourney();
    await journey.page.addInitScript(PROBE);
    await measure(journey).finally(journey.stop);
  }
  console.log(`\nLoad average ${loadavg()[0]?.toFixed(1)} on ${availableParallelism()} cores`);
};

void main();
