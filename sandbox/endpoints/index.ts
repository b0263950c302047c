/*
 * Joins the route lists of the sandbox into one flat array, so that one import gives the whole
 * set. The lists are spread rather than nested, which keeps every entry a route. A new list takes
 * effect here once it is imported and spread too.
 */
import { featureEndpoints } from '../features';
import { accountEndpoints } from './account';
import { companyEndpoints } from './companies';
import { documentServiceEndpoints } from './documentService';
import { fileEndpoints } from './files';
import { frontPageEndpoints } from './frontPages';
import { profileEndpoints } from './profile';
import { publicAddressEndpoints } from './publicAddress';
import { pushTokenEndpoints } from './pushTokens';
import { signInEndpoints } from './signIn';
import { signUpEndpoints } from './signUp';
import { uploadEndpoints } from './uploads';

export const endpoints = [
  ...signInEndpoints,
  ...companyEndpoints,
  ...signUpEndpoints,
  ...accountEndpoints,
  ...profileEndpoints,
  ...pushTokenEndpoints,
  ...uploadEndpoints,
  ...featureEndpoints,
  ...publicAddressEndpoints,
  ...fileEndpoints,
  ...documentServiceEndpoints,
  ...frontPageEndpoints,
];
