import { createSelector } from '@reduxjs/toolkit';

import type { RootState } from '#/core/store/state';

import { formatDates, getModuleIllustration, getPhysicalModuleType } from '../catalogUtils';
import { MODULES_TYPES, REGISTRATION_STATUS, SESSION_REGISTRATION_TYPE } from '../constants';
import type { CatalogSession } from '../formatters/sessions';
import type { CatalogModule } from '../formatters/training';
import { toSessionGroupRows, toSessionTexts } from './modules';
import {
  areSessionsProposedSelector,
  isSessionGroupsActivatedSelector,
  proposeSessionsMandatorySelector,
} from './switches';
import { trainingSelector } from './training';

const FREE = '0.00';

export const isSessionRegistrationTypeSelector = (state: RootState, trainingId: number) =>
  trainingSelector(state, trainingId)?.registration?.registerType === SESSION_REGISTRATION_TYPE;

export const trainingPrerequisitesSelector = (state: RootState, trainingId: number) =>
  trainingSelector(state, trainingId)?.prerequisites;

export const registrationStatusSelector = (state: RootState, trainingId: number) =>
  trainingSelector(state, trainingId)?.registration?.registrationStatus ?? null;

/** Whether the learner is registered, or waits for approval. */
export const isRegisteredSelector = (state: RootState, trainingId: number) =>
  Object.values<string | null>(REGISTRATION_STATUS).includes(registrationStatusSelector(state, trainingId));

export const proposeSessionsSelector = (state: RootState, trainingId: number) =>
  areSessionsProposedSelector(state) && trainingSelector(state, trainingId)?.hasPhysicalModule === true;

export const isTrainingPrerequisitesDoneGenerator = () =>
  createSelector([trainingPrerequisitesSelector], prerequisites => prerequisites?.areDone === true);

export const trainingPrerequisitesForDialogGenerator = () =>
  createSelector([trainingPrerequisitesSelector], prerequisites => prerequisites?.details ?? []);

export const trainingRegistrationButtonGenerator = () =>
  createSelector([trainingSelector], training => {
    if (!training?.registration || !training.prerequisites) return undefined;
    const { registration, prerequisites, price } = training;
    const isRegistered = registration.registrationStatus === REGISTRATION_STATUS.VALIDATED;
    return {
      canRegister: registration.canRegister,
      isBlocked: registration.isBlocked,
      isRegistered,
      isPending: registration.registrationStatus === REGISTRATION_STATUS.PENDING,
      arePrerequisitesDone: prerequisites.areDone === true,
      price: price && price !== FREE && !isRegistered ? price : undefined,
    };
  });

const toModuleChoice = ({ id, title }: CatalogModule, sessions: CatalogSession[] = []) => {
  const remoteCount = sessions.filter(({ isVirtual }) => isVirtual).length;
  const physicalType = getPhysicalModuleType(remoteCount, sessions.length - remoteCount);
  return {
    id,
    title,
    imageSource: getModuleIllustration(MODULES_TYPES.PHYSICAL, physicalType),
    sessions: sessions.map(session => ({
      ...toSessionTexts(session),
      date: formatDates(session.startDate, session.endDate),
      hasAvailableSeats: session.nbSessionsubscription < session.seats,
    })),
  };
};

export const registrationDataForDialogGenerator = () =>
  createSelector(
    [
      trainingSelector,
      isSessionRegistrationTypeSelector,
      proposeSessionsSelector,
      proposeSessionsMandatorySelector,
      isSessionGroupsActivatedSelector,
    ],
    (
      training,
      showTrainingSessions,
      showPhysicalSessions,
      arePhysicalSessionsMandatory,
      areGroupsActivated,
    ) => {
      const { trainingSessions = [], modules = [], upComingSessions = {} } = training ?? {};
      const sessionGroups = toSessionGroupRows(training, areGroupsActivated);
      return {
        showTrainingSessions,
        trainingSessions: showTrainingSessions
          ? trainingSessions.map(({ id, startDate, endDate }) => ({
              id,
              date: formatDates(startDate, endDate),
            }))
          : [],
        showSessionGroups: sessionGroups.length > 0,
        sessionGroups,
        showPhysicalSessions,
        arePhysicalSessionsMandatory,
        physicalSessions: modules
          .filter(({ type }) => showPhysicalSessions && type === MODULES_TYPES.PHYSICAL)
          .map(module => toModuleChoice(module, upComingSessions[module.id])),
      };
    },
  );

export type RegistrationDialogData = ReturnType<ReturnType<typeof registrationDataForDialogGenerator>>;
