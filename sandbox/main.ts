import { explainFailure, loadSettingsFiles, runSandbox } from './run';

loadSettingsFiles();

runSandbox()
  .then(({ url, signIn }) => console.log(`Local platform: ${url}, ${signIn}`))
  .catch(explainFailure);
