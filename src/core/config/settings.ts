/*
 * Turns the build's EXPO_PUBLIC_ variables into one typed settings object when the module loads.
 * The environment and the local host are worked out first, because read puts that host into the
 * values of all the tables that follow. Each environment's table starts from the shared values and
 * adds its own, and ovh starts from aws. In a local build, localPlatform then replaces the
 * matching top-level settings. Nothing throws during loading: a missing value stays empty until
 * requireSetting is asked for it.
 */
import { device } from '#/platform/device';

/** Settings that differ per environment. */
export type EnvSettings = {
  /**
   * Both production tables, aws and ovh, hold "production" here, so this field doesn't tell them
   * apart.
   */
  ENV: Environment;
  MW_URL: string;
  FRONT_DOMAIN: string;
  /**
   * With a scheme, getStorageUrl appends the bucket as a path; without one, the bucket becomes a
   * subdomain.
   */
  CDN_DOMAIN: string;
  /**
   * One value for all environments, while the three subdomains below are read per environment,
   * with ovh taking those of aws.
   */
  RECORD_SUBDOMAIN: string;
  DOCUMENT_SUBDOMAIN: string;
  SCREENCAST_SUBDOMAIN: string;
  SCORM_SUBDOMAIN: string;
  APP_NAME: string;
  APP_KEY: string;
  /**
   * Converted from text: an empty variable gives 0 and a non-numeric one NaN, and requireSetting
   * rejects both.
   */
  OPENTOKKEY: number;
  SQS_TIME_URL: string;
  BOX_TOKEN: string;
  /**
   * Read per environment, although the region below is shared by all of them.
   */
  COGNITO_POOL_ID: string;
  COGNITO_REGION: string;
  PUSHER_APP_KEY: string;
  PUSHER_CLUSTER: string;
  /**
   * True unless the variable is exactly "false", so leaving it out keeps encryption on.
   */
  PUSHER_ENCRYPTED: boolean;
  IFRAMELY_API_KEY: string;
  SOCKET_IO_AUTH_KEY: string;
  SOCKET_IO_HOST: string;
  SOCKET_IO_PORT: string;
  SECRET_BOT_KEY: string;
};

export type Environment = 'local' | 'development' | 'preproduction' | 'production';
/**
 * Chooses between the two production tables; the other environments have one table each.
 */
export type Server = 'aws' | 'ovh';

/**
 * An unset or misspelt name gives production, so "staging" builds against the production tables.
 */
const getEnvironment = (name: string | undefined): Environment =>
  name === 'local' || name === 'development' || name === 'preproduction' ? name : 'production';

const environment = getEnvironment(process.env.EXPO_PUBLIC_ENV);
const isLocal = environment === 'local';
/**
 * An explicit address wins in every environment. The developer's host is used only in a local
 * build, and elsewhere the value is empty.
 */
const localIp = process.env.EXPO_PUBLIC_LOCAL_IP || (isLocal ? device.developerHost : '');

const read = (value: string | undefined) => (value ?? '').replace('{LOCAL_IP}', localIp);

// Metro inlines only literal `process.env.X` references; computed names are undefined at runtime.

const everywhere = {
  CDN_DOMAIN: read(process.env.EXPO_PUBLIC_CDN_DOMAIN),
  RECORD_SUBDOMAIN: read(process.env.EXPO_PUBLIC_RECORD_SUBDOMAIN),
  APP_NAME: read(process.env.EXPO_PUBLIC_APP_NAME),
  APP_KEY: read(process.env.EXPO_PUBLIC_APP_KEY),
  OPENTOKKEY: Number(read(process.env.EXPO_PUBLIC_OPENTOKKEY)),
  BOX_TOKEN: read(process.env.EXPO_PUBLIC_BOX_TOKEN),
  COGNITO_REGION: read(process.env.EXPO_PUBLIC_COGNITO_REGION),
  PUSHER_CLUSTER: read(process.env.EXPO_PUBLIC_PUSHER_CLUSTER),
  PUSHER_ENCRYPTED: read(process.env.EXPO_PUBLIC_PUSHER_ENCRYPTED) !== 'false',
  IFRAMELY_API_KEY: read(process.env.EXPO_PUBLIC_IFRAMELY_API_KEY),
};

/**
 * The shared values are spread first so that the local CDN_DOMAIN can replace the common one. This
 * table is built in every build, and outside a local one its placeholders are filled with an empty
 * host unless EXPO_PUBLIC_LOCAL_IP is set.
 */
const local: EnvSettings = {
  ...everywhere,
  ENV: 'local',
  MW_URL: read(process.env.EXPO_PUBLIC_LOCAL_MW_URL),
  FRONT_DOMAIN: read(process.env.EXPO_PUBLIC_LOCAL_FRONT_DOMAIN),
  CDN_DOMAIN: read(process.env.EXPO_PUBLIC_LOCAL_CDN_DOMAIN),
  DOCUMENT_SUBDOMAIN: read(process.env.EXPO_PUBLIC_LOCAL_DOCUMENT_SUBDOMAIN),
  SCREENCAST_SUBDOMAIN: read(process.env.EXPO_PUBLIC_LOCAL_SCREENCAST_SUBDOMAIN),
  SCORM_SUBDOMAIN: read(process.env.EXPO_PUBLIC_LOCAL_SCORM_SUBDOMAIN),
  SQS_TIME_URL: read(process.env.EXPO_PUBLIC_LOCAL_SQS_TIME_URL),
  COGNITO_POOL_ID: read(process.env.EXPO_PUBLIC_LOCAL_COGNITO_POOL_ID),
  PUSHER_APP_KEY: read(process.env.EXPO_PUBLIC_LOCAL_PUSHER_APP_KEY),
  SOCKET_IO_AUTH_KEY: read(process.env.EXPO_PUBLIC_LOCAL_SOCKET_IO_AUTH_KEY),
  SOCKET_IO_HOST: read(process.env.EXPO_PUBLIC_LOCAL_SOCKET_IO_HOST),
  SOCKET_IO_PORT: read(process.env.EXPO_PUBLIC_LOCAL_SOCKET_IO_PORT),
  SECRET_BOT_KEY: read(process.env.EXPO_PUBLIC_LOCAL_SECRET_BOT_KEY),
};

/**
 * CDN_DOMAIN isn't set here, so the shared one applies. A new per-environment setting needs its
 * own line in each table, with the variable's name written out.
 */
const development: EnvSettings = {
  ...everywhere,
  ENV: 'development',
  MW_URL: read(process.env.EXPO_PUBLIC_DEVELOPMENT_MW_URL),
  FRONT_DOMAIN: read(process.env.EXPO_PUBLIC_DEVELOPMENT_FRONT_DOMAIN),
  DOCUMENT_SUBDOMAIN: read(process.env.EXPO_PUBLIC_DEVELOPMENT_DOCUMENT_SUBDOMAIN),
  SCREENCAST_SUBDOMAIN: read(process.env.EXPO_PUBLIC_DEVELOPMENT_SCREENCAST_SUBDOMAIN),
  SCORM_SUBDOMAIN: read(process.env.EXPO_PUBLIC_DEVELOPMENT_SCORM_SUBDOMAIN),
  SQS_TIME_URL: read(process.env.EXPO_PUBLIC_DEVELOPMENT_SQS_TIME_URL),
  COGNITO_POOL_ID: read(process.env.EXPO_PUBLIC_DEVELOPMENT_COGNITO_POOL_ID),
  PUSHER_APP_KEY: read(process.env.EXPO_PUBLIC_DEVELOPMENT_PUSHER_APP_KEY),
  SOCKET_IO_AUTH_KEY: read(process.env.EXPO_PUBLIC_DEVELOPMENT_SOCKET_IO_AUTH_KEY),
  SOCKET_IO_HOST: read(process.env.EXPO_PUBLIC_DEVELOPMENT_SOCKET_IO_HOST),
  SOCKET_IO_PORT: read(process.env.EXPO_PUBLIC_DEVELOPMENT_SOCKET_IO_PORT),
  SECRET_BOT_KEY: read(process.env.EXPO_PUBLIC_DEVELOPMENT_SECRET_BOT_KEY),
};

/**
 * getFrontUrl has no special case for this ENV, so companies get their own URL or subdomain here,
 * as in production.
 */
const preproduction: EnvSettings = {
  ...everywhere,
  ENV: 'preproduction',
  MW_URL: read(process.env.EXPO_PUBLIC_PREPRODUCTION_MW_URL),
  FRONT_DOMAIN: read(process.env.EXPO_PUBLIC_PREPRODUCTION_FRONT_DOMAIN),
  DOCUMENT_SUBDOMAIN: read(process.env.EXPO_PUBLIC_PREPRODUCTION_DOCUMENT_SUBDOMAIN),
  SCREENCAST_SUBDOMAIN: read(process.env.EXPO_PUBLIC_PREPRODUCTION_SCREENCAST_SUBDOMAIN),
  SCORM_SUBDOMAIN: read(process.env.EXPO_PUBLIC_PREPRODUCTION_SCORM_SUBDOMAIN),
  SQS_TIME_URL: read(process.env.EXPO_PUBLIC_PREPRODUCTION_SQS_TIME_URL),
  COGNITO_POOL_ID: read(process.env.EXPO_PUBLIC_PREPRODUCTION_COGNITO_POOL_ID),
  PUSHER_APP_KEY: read(process.env.EXPO_PUBLIC_PREPRODUCTION_PUSHER_APP_KEY),
  SOCKET_IO_AUTH_KEY: read(process.env.EXPO_PUBLIC_PREPRODUCTION_SOCKET_IO_AUTH_KEY),
  SOCKET_IO_HOST: read(process.env.EXPO_PUBLIC_PREPRODUCTION_SOCKET_IO_HOST),
  SOCKET_IO_PORT: read(process.env.EXPO_PUBLIC_PREPRODUCTION_SOCKET_IO_PORT),
  SECRET_BOT_KEY: read(process.env.EXPO_PUBLIC_PREPRODUCTION_SECRET_BOT_KEY),
};

/**
 * The production table for any server other than "ovh", and the base of the ovh table, so a change
 * here reaches both.
 */
const aws: EnvSettings = {
  ...everywhere,
  ENV: 'production',
  MW_URL: read(process.env.EXPO_PUBLIC_PRODUCTION_MW_URL),
  FRONT_DOMAIN: read(process.env.EXPO_PUBLIC_PRODUCTION_FRONT_DOMAIN),
  DOCUMENT_SUBDOMAIN: read(process.env.EXPO_PUBLIC_PRODUCTION_DOCUMENT_SUBDOMAIN),
  SCREENCAST_SUBDOMAIN: read(process.env.EXPO_PUBLIC_PRODUCTION_SCREENCAST_SUBDOMAIN),
  SCORM_SUBDOMAIN: read(process.env.EXPO_PUBLIC_PRODUCTION_SCORM_SUBDOMAIN),
  SQS_TIME_URL: read(process.env.EXPO_PUBLIC_PRODUCTION_SQS_TIME_URL),
  COGNITO_POOL_ID: read(process.env.EXPO_PUBLIC_PRODUCTION_COGNITO_POOL_ID),
  PUSHER_APP_KEY: read(process.env.EXPO_PUBLIC_PRODUCTION_PUSHER_APP_KEY),
  SOCKET_IO_AUTH_KEY: read(process.env.EXPO_PUBLIC_PRODUCTION_SOCKET_IO_AUTH_KEY),
  SOCKET_IO_HOST: read(process.env.EXPO_PUBLIC_PRODUCTION_SOCKET_IO_HOST),
  SOCKET_IO_PORT: read(process.env.EXPO_PUBLIC_PRODUCTION_SOCKET_IO_PORT),
  SECRET_BOT_KEY: read(process.env.EXPO_PUBLIC_PRODUCTION_SECRET_BOT_KEY),
};

/**
 * Only these three addresses differ from aws; keys, subdomains and ENV are shared. An OVH variable
 * that is unset overrides the aws value with an empty string instead of falling back to it.
 */
const ovh: EnvSettings = {
  ...aws,
  MW_URL: read(process.env.EXPO_PUBLIC_OVH_MW_URL),
  FRONT_DOMAIN: read(process.env.EXPO_PUBLIC_OVH_FRONT_DOMAIN),
  SQS_TIME_URL: read(process.env.EXPO_PUBLIC_OVH_SQS_TIME_URL),
};

/**
 * Spread over settings in a local build, so each name must match the one it replaces there. The
 * spread is shallow: quickLinkUrls is swapped as a whole and needs all four links. An unset local
 * variable also wins, leaving an empty string in place of the general URL. Settings not named
 * here, such as presentationHost and quickLinks, keep their general values.
 */
const localPlatform = {
  chatbotUrl: read(process.env.EXPO_PUBLIC_LOCAL_CHATBOT_URL),
  quickLinkUrls: {
    platform: read(process.env.EXPO_PUBLIC_LOCAL_QUICK_LINKS_PLATFORM_URL),
    campus: read(process.env.EXPO_PUBLIC_LOCAL_QUICK_LINKS_CAMPUS_URL),
    mail: read(process.env.EXPO_PUBLIC_LOCAL_QUICK_LINKS_MAIL_URL),
    feedback: read(process.env.EXPO_PUBLIC_LOCAL_QUICK_LINKS_FEEDBACK_URL),
  },
  privacyPolicyUrl: read(process.env.EXPO_PUBLIC_LOCAL_PRIVACY_POLICY_URL),
  addressEchoUrl: read(process.env.EXPO_PUBLIC_LOCAL_ADDRESS_ECHO_URL),
  staticFilesUrl: read(process.env.EXPO_PUBLIC_LOCAL_STATIC_FILES_URL),
  certificateIconBaseUrl: read(process.env.EXPO_PUBLIC_LOCAL_CERTIFICATE_ICON_BASE_URL),
  emojiImagesUrl: read(process.env.EXPO_PUBLIC_LOCAL_EMOJI_IMAGES_URL),
  documentServiceUrl: read(process.env.EXPO_PUBLIC_LOCAL_DOCUMENT_SERVICE_URL),
  linkPreviewUrl: read(process.env.EXPO_PUBLIC_LOCAL_LINK_PREVIEW_URL),
  courseAssetsUrl: read(process.env.EXPO_PUBLIC_LOCAL_COURSE_ASSETS_URL),
  channelsUrl: read(process.env.EXPO_PUBLIC_LOCAL_PUSHER_URL),
  identityPoolUrl: read(process.env.EXPO_PUBLIC_LOCAL_IDENTITY_POOL_URL),
  topicServiceUrl: read(process.env.EXPO_PUBLIC_LOCAL_TOPIC_SERVICE_URL),
  crashReportsUrl: read(process.env.EXPO_PUBLIC_LOCAL_CRASH_REPORTS_URL),
  analyticsUrl: read(process.env.EXPO_PUBLIC_LOCAL_ANALYTICS_URL),
  analyticsStoreKey: read(process.env.EXPO_PUBLIC_LOCAL_ANALYTICS_KEY),
  analyticsKey: read(process.env.EXPO_PUBLIC_LOCAL_ANALYTICS_KEY),
};

/** Every URL, key and switch of a deployment. A missing setting is an empty string. */
export const settings = {
  environment,
  localIp,
  server: process.env.EXPO_PUBLIC_SERVER === 'ovh' ? 'ovh' : 'aws',
  channel: process.env.EXPO_PUBLIC_CHANNEL || 'store',
  whiteLabelSubdomain: read(process.env.EXPO_PUBLIC_WHITE_LABEL_SUBDOMAIN),
  restricted: process.env.EXPO_PUBLIC_RESTRICTED === 'true',
  playground: process.env.EXPO_PUBLIC_PLAYGROUND === 'true',

  privacyPolicyUrl: read(process.env.EXPO_PUBLIC_PRIVACY_POLICY_URL),
  addressEchoUrl: read(process.env.EXPO_PUBLIC_ADDRESS_ECHO_URL),
  staticFilesUrl: read(process.env.EXPO_PUBLIC_STATIC_FILES_URL),
  certificateIconBaseUrl: read(process.env.EXPO_PUBLIC_CERTIFICATE_ICON_BASE_URL),
  emojiImagesUrl: read(process.env.EXPO_PUBLIC_EMOJI_IMAGES_URL),
  documentServiceUrl: read(process.env.EXPO_PUBLIC_DOCUMENT_SERVICE_URL),
  linkPreviewUrl: read(process.env.EXPO_PUBLIC_LINK_PREVIEW_URL),
  courseAssetsUrl: read(process.env.EXPO_PUBLIC_COURSE_ASSETS_URL),
  presentationHost: read(process.env.EXPO_PUBLIC_PRESENTATION_HOST),
  channelsUrl: read(process.env.EXPO_PUBLIC_PUSHER_URL),
  identityPoolUrl: read(process.env.EXPO_PUBLIC_IDENTITY_POOL_URL),
  topicServiceUrl: read(process.env.EXPO_PUBLIC_TOPIC_SERVICE_URL),
  crashReportsUrl: read(process.env.EXPO_PUBLIC_CRASH_REPORTS_URL),
  crashReportsUpdateName: read(process.env.EXPO_PUBLIC_CRASH_REPORTS_UPDATE_NAME),
  analyticsUrl: read(process.env.EXPO_PUBLIC_ANALYTICS_URL),
  analyticsStoreKey: read(process.env.EXPO_PUBLIC_ANALYTICS_STORE_KEY),
  analyticsKey: read(process.env.EXPO_PUBLIC_ANALYTICS_KEY),
  chatbotUrl: read(process.env.EXPO_PUBLIC_CHATBOT_URL),
  quickLinks: {
    customDomain: read(process.env.EXPO_PUBLIC_QUICK_LINKS_CUSTOM_DOMAIN),
    platformName: read(process.env.EXPO_PUBLIC_QUICK_LINKS_PLATFORM_NAME),
    campusName: read(process.env.EXPO_PUBLIC_QUICK_LINKS_CAMPUS_NAME),
  },
  quickLinkUrls: {
    platform: read(process.env.EXPO_PUBLIC_QUICK_LINKS_PLATFORM_URL),
    campus: read(process.env.EXPO_PUBLIC_QUICK_LINKS_CAMPUS_URL),
    mail: read(process.env.EXPO_PUBLIC_QUICK_LINKS_MAIL_URL),
    feedback: read(process.env.EXPO_PUBLIC_QUICK_LINKS_FEEDBACK_URL),
  },
  newsDocumentsRedirect: {
    subdomain: read(process.env.EXPO_PUBLIC_NEWS_DOCUMENTS_SUBDOMAIN),
    url: read(process.env.EXPO_PUBLIC_NEWS_DOCUMENTS_URL),
  },
  ...(isLocal && localPlatform),

  environments: { local, development, preproduction, aws, ovh },
} as const;

/** Throws an error that names the setting if it is missing. */
export const requireSetting = <Table extends object, Key extends keyof Table & string>(
  table: Table,
  key: Key,
): Table[Key] => {
  // The table is passed in, so this works for envSettings as well as for settings or a group
  // inside it.
  const value = table[key];
  // false is a valid value for a switch and passes. An empty string, 0, NaN, null and undefined
  // all count as missing.
  if (!value && value !== false) {
    throw new Error(`The setting "${key}" is missing in this build`);
  }
  return value;
};
