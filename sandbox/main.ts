import { explainFailure, runSandbox } from './run';
import { loadSettingsFiles } from './settings';

loadSettingsFiles();

runSandbox()
  .then(({ url, signIn }) => console.log(`Local platform: ${url}, ${signIn}`))
  .catch(explainFailure);
