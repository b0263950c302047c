import { createSelector } from '@reduxjs/toolkit';

import { formatEventLocation } from '#/core/content/eventLocation';
import { getStepIllustration, getStepTypeName } from '#/core/content/stepUtils';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';

import { getLanguageName, getModuleIllustration } from '../catalogUtils';
import { MODULES_TYPES } from '../constants';
import type { CatalogSession, CatalogSessionGroup } from '../formatters/sessions';
import type { CatalogModule } from '../formatters/training';
import type { CatalogTraining } from '../types';
import { isSessionGroupsActivatedSelector } from './switches';
import { trainingSelector } from './training';

type SessionFacts = Pick<
  CatalogSession,
  'id' | 'location' | 'room' | 'seats' | 'nbSessionsubscription' | 'language' | 'isVirtual'
>;

export const toSessionTexts = (session: SessionFacts) => ({
  id: session.id,
  location: formatEventLocation(session.location, session.room),
  seats: `${session.nbSessionsubscription}/${session.seats}`,
  language: getLanguageName(session.language),
  virtual: session.isVirtual ? i18n.t('virtual_classroom') : null,
});

const toPhysicalContent = ({ sessions = [] }: CatalogModule) => ({
  subtitle:
    sessions.length > 0
      ? i18n.t('nb_planned_classroom_sessions', { nb: sessions.length })
      : i18n.t('no_planned_classroom_session'),
  sessions: sessions.map(session => ({
    ...toSessionTexts(session),
    date: DateUtils.formatSessionDate(session.startDate, session.endDate),
    duration: session.duration ? DateUtils.clockFormatTime(session.duration) : null,
  })),
});

const toStepCounts = ({ steps = {} }: CatalogModule) =>
  Object.entries(steps).flatMap(([type, count]) => {
    const name = getStepTypeName(type);
    const imageSource = getStepIllustration(type);
    const isListed = name && imageSource && typeof count === 'number' && Number.isInteger(count);
    return isListed ? [{ type, name, imageSource, number: count }] : [];
  });

const toModuleRow = (module: CatalogModule) => ({
  id: module.id,
  title: module.title,
  imageSource: getModuleIllustration(module.type, module.physicalType),
  type: module.type,
  description: module.description,
  ...(module.type === MODULES_TYPES.ONLINE && { steps: toStepCounts(module) }),
  ...(module.type === MODULES_TYPES.PHYSICAL && toPhysicalContent(module)),
});

const toGroupRow = ({ sessions, ...group }: CatalogSessionGroup) => ({
  ...group,
  sessions: Object.values(sessions).map(session => ({ ...session, title: session.moduleTitle })),
});

export type CatalogModuleRow = ReturnType<typeof toModuleRow>;
export type StepCountRow = ReturnType<typeof toStepCounts>[number];
export type ClassroomSessionRow = ReturnType<typeof toPhysicalContent>['sessions'][number];
export type SessionGroupRow = ReturnType<typeof toGroupRow>;

export const toSessionGroupRows = (training: CatalogTraining | undefined, areGroupsActivated: boolean) =>
  areGroupsActivated
    ? Object.values(training?.sessionGroups ?? {})
        .map(toGroupRow)
        .filter(({ sessions }) => sessions.length > 0)
    : [];

export const modulesGenerator = () =>
  createSelector([trainingSelector, isSessionGroupsActivatedSelector], (training, areGroupsActivated) => {
    const modules = (training?.modules ?? [])
      .filter(({ type }) => type === MODULES_TYPES.ONLINE || type === MODULES_TYPES.PHYSICAL)
      .map(toModuleRow);
    return {
      modules,
      modulesSessionGroupViewMode: {
        physical: modules.filter(({ type }) => type === MODULES_TYPES.PHYSICAL),
        online: modules.filter(({ type }) => type === MODULES_TYPES.ONLINE),
        sessionGroups: toSessionGroupRows(training, areGroupsActivated),
      },
    };
  });
