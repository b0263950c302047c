import { accountEndpoints } from './account';
import { communityEndpoints } from './community';
import { companyEndpoints } from './companies';
import { documentServiceEndpoints } from './documentService';
import { fileEndpoints } from './files';
import { frontPageEndpoints } from './frontPages';
import { profileEndpoints } from './profile';
import { publicAddressEndpoints } from './publicAddress';
import { pushTokenEndpoints } from './pushTokens';
import { signInEndpoints } from './signIn';
import { signUpEndpoints } from './signUp';
import { trainingEndpoints } from './trainings';

export const endpoints = [
  ...signInEndpoints,
  ...companyEndpoints,
  ...signUpEndpoints,
  ...accountEndpoints,
  ...profileEndpoints,
  ...pushTokenEndpoints,
  ...communityEndpoints,
  ...trainingEndpoints,
  ...publicAddressEndpoints,
  ...fileEndpoints,
  ...documentServiceEndpoints,
  ...frontPageEndpoints,
];
