import { type EnvSettings, settings } from '#/core/config/settings';

export type { EnvSettings };

/** Any environment without a table of its own is production, and any server but "ovh" is "aws". */
export const getEnvSettings = (
  env: string = settings.environment,
  server: string | null = settings.server,
): EnvSettings => {
  const { local, development, preproduction, aws, ovh } = settings.environments;
  switch (env) {
    case 'local':
      return local;
    case 'development':
      return development;
    case 'preproduction':
      return preproduction;
    default:
      return server === 'ovh' ? ovh : aws;
  }
};

/** The table of the build. It does not follow the company's server. */
const envSettings = getEnvSettings();
export default envSettings;
