import { envSettings } from '#/core/config/envSettings';

const withScheme = (domain: string) => (domain.includes('://') ? domain : `https://${domain}`);

/** The web address of a company's front pages, for the one that its sign-in information gave, if any. */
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

/** Where the files of a storage bucket lie. The local platform has no host names for its buckets. */
export const getStorageUrl = (bucket: string): string => {
  const { CDN_DOMAIN } = envSettings;
  return CDN_DOMAIN.includes('://') ? `${CDN_DOMAIN}/${bucket}` : `https://${bucket}.${CDN_DOMAIN}`;
};
