import { createSelector } from '@reduxjs/toolkit';

import { settingGenerator } from '#/core/company/companySettingsSelectors';
import type { SignatureParent } from '#/core/navigation/routes';
import type { RootState } from '#/core/store/state';
import { type Id, moduleSelectors } from '#/modules/learning';

import { formatCalendarEvent, formatSessionView } from './formatters';

type SessionProps = { sessionId: Id };

const pendingStateSetting = settingGenerator('organism', 'usependingstate');
const remoteSignatureSetting = settingGenerator('organism', 'activated_remote_signature');

export const usePendingStateSelector = (state: RootState) => Boolean(pendingStateSetting(state));

export const isRemoteSignatureActivatedSelector = (state: RootState) =>
  parseInt(String(remoteSignatureSetting(state)), 10) === 1;

const sessionsSelector = (state: RootState) => state.sessions;

const sessionSelector = (state: RootState, sessionId: Id) => state.sessions.items[sessionId];

const sessionSubSelector = ({ items }: RootState['sessions'], sessionId: Id) => {
  const session = items[sessionId];
  return session && formatSessionView(session);
};

/** A learner who is registered sees their own session only. */
export const sessionsListGenerator = () =>
  createSelector([sessionsSelector, moduleSelectors.sessionsListSelector], (sessions, list = []) => {
    const views = list.flatMap(id => sessionSubSelector(sessions, id) ?? []);
    const registered = views.find(view => view.sessionRegistered);
    return registered ? [registered] : views;
  });

/** The sessions of a page for which a signature can be awaited. */
export const attendedSessionsSelector = (
  state: RootState,
  { routeName, routeParams }: SignatureParent,
): Id[] => {
  if (routeName === 'SessionDetail') return [routeParams.sessionId];
  const list = moduleSelectors.sessionsListSelector(state, routeParams) ?? [];
  return list.filter(id => sessionSelector(state, id)?.sessionRegistered);
};

export const sessionEventGenerator =
  () =>
  (state: RootState, { moduleId, sessionId }: SessionProps & { moduleId: Id }) => {
    const session = sessionSelector(state, sessionId);
    return session && formatCalendarEvent(session, moduleSelectors.moduleNameSelector(state, moduleId));
  };

export const lastFetchDateSelector = (state: RootState) => state.upcomingsessions.lastFetchDate;

const upcomingSessionByPropsSelector = (state: RootState, { sessionId }: SessionProps) =>
  state.upcomingsessions.items[sessionId];

export const upcomingSessionsGenerator = () =>
  createSelector([(state: RootState) => state.upcomingsessions], ({ list, items }) =>
    list
      .flatMap(id => items[id] ?? [])
      .map(session => ({ ...session, sessionPlace: session.sessionLocation ?? session.sessionRoom })),
  );

export type UpcomingSessionRow = ReturnType<ReturnType<typeof upcomingSessionsGenerator>>[number];

export const upcomingSessionDetailGenerator = () =>
  createSelector([upcomingSessionByPropsSelector], session => session && formatSessionView(session));

export const upcomingSessionEventGenerator = () => (state: RootState, props: SessionProps) => {
  const session = upcomingSessionByPropsSelector(state, props);
  return session && formatCalendarEvent(session, session.moduleTitle);
};
