export { type Authorization, exchangeToken, toAuthorization } from './oneTimeToken';
export { getCompanyFrontUrl } from './singleSignOn';
