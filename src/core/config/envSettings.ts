import { type EnvSettings, settings } from '#/core/config/settings';

export type { EnvSettings };

/**
 * Unknown environments fall back to production. The server defaults to the build's; anything but "ovh" is
 * "aws".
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

/** The build's settings. These don't follow the company's server. */
export const envSettings = getEnvSettings();
