import { existsSync } from 'node:fs';

import { explainFailure, runSandbox } from './run';

if (existsSync('.env')) process.loadEnvFile('.env');

runSandbox()
  .then(({ url, signIn }) => console.log(`Local platform: ${url}, ${signIn}`))
  .catch(explainFailure);
