import { explainFailure, runSandbox } from './run';
import { loadSettingsFiles } from './settings';

loadSettingsFiles();

runSandbox()
  .then(({ url, signIn }) => console.log(`Sandbox: ${url}, ${signIn}`))
  .catch(explainFailure);
