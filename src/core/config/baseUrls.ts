import { envSettings } from '#/core/config/envSettings';

const withScheme = (domain: string) => (domain.includes('://') ? domain : `https://${domain}`);

/** The base URL of a company's web app. Prefers the URL from its sign-in info. */
export const getFrontUrl = (frontUrl: string | null | undefined, subdomain: string): string => {
  const { ENV, FRONT_DOMAIN } = envSettings;
  if (ENV === 'local') {
    return withScheme(FRONT_DOMAIN);
  }
  if (ENV === 'development') {
    return `https://dev.${FRONT_DOMAIN}`;
  }
  return frontUrl || `https://${subdomain}.${FRONT_DOMAIN}`;
};

/** The base URL of a storage bucket. The sandbox serves buckets by path rather than by subdomain. */
export const getStorageUrl = (bucket: string): string => {
  const { CDN_DOMAIN } = envSettings;
  return CDN_DOMAIN.includes('://') ? `${CDN_DOMAIN}/${bucket}` : `https://${bucket}.${CDN_DOMAIN}`;
};
