import type { ReactElement } from 'react';

import { signedInScreens } from '#/root/navigation/signedInScreens';

/** Undefined while signed out. Devices have all screens in their bundle, so there is nothing to wait for. */
export const useSignedInScreens = (isSignedIn: boolean): ReactElement | undefined =>
  isSignedIn ? signedInScreens : undefined;
