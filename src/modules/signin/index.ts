export { FieldError } from './components/FieldError';
export { exchangeToken } from './qrCodeSignIn';
