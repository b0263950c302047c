/*
 * Opens the SCORM step online, where the native variant does not apply.
 */
import type { RouteSample } from '../types';

const params = { trainingId: 110, stepId: 11001, stepType: 'scorm', title: 'Passwords and phishing' };

export const samples: RouteSample[] = [{ route: 'Step', label: 'online', params }];
