export { FieldError } from './components/FieldError';
export { type Authorization, exchangeToken, toAuthorization } from './oneTimeToken';
export { getCompanyFrontUrl } from './singleSignOn';
