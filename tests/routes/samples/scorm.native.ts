/*
 * Opens a SCORM step without a connection. React Native picks the `.native` file over `scorm.ts`,
 * which opens the same step online.
 */
import { SCORM_DIRECTORY } from '#/core/content/scormUtils';
import { storeConnectionState } from '#/core/store/connection';
import { storeStep, storeStepOffline } from '#/modules/learning';
import { files } from '#/platform/files';

import type { RouteSample } from '../types';

const params = { trainingId: 110, stepId: 11001, stepType: 'scorm', title: 'Passwords and phishing' };

export const samples: RouteSample[] = [
  {
    route: 'Step',
    label: 'offline',
    params,
    // The connection goes last, when the directory exists and the step and its offline status are
    // stored.
    async prepare({ dispatch }) {
      await files.makeDirectory(SCORM_DIRECTORY);
      await dispatch(storeStep(11001, { prev: null, next: null }, { kind: 'scorm', href: 'index.html' }));
      await dispatch(storeStepOffline(11001, 'terminated'));
      await dispatch(storeConnectionState(false));
    },
  },
];
