import { explainFailure, readSettings, runSandbox } from './run';

readSettings();

runSandbox()
  .then(({ url, signIn }) => console.log(`Local platform: ${url}, ${signIn}`))
  .catch(explainFailure);
