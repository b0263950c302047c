import { type EnvSettings, settings } from '#/core/config/settings';

export type { EnvSettings };

/**
 * Any environment without a table of its own is production. Without a server, that of the build counts; any
 * other than "ovh" is "aws".
 */
export const getEnvSettings = (env: string = settings.environment, server?: string | null): EnvSettings => {
  const { local, development, preproduction, aws, ovh } = settings.environments;
  switch (env) {
    case 'local':
      return local;
    case 'development':
      return development;
    case 'preproduction':
      return preproduction;
    default:
      return (server || settings.server) === 'ovh' ? ovh : aws;
  }
};

/** The table of the build. It does not follow the company's server. */
export const envSettings = getEnvSettings();
