import { createSelector } from '@reduxjs/toolkit';

import { settingGenerator } from '#/core/company/companySettingsSelectors';
import {
  hasObjectivesSelector,
  statisticsSelector,
  wasLastUpdateBotForTwentyDaysSelector,
} from '#/core/profile/profileSelectors';
import { createFlagSelector } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';
import type { ListCardRow } from '#/kit/cards/ListCard.types';
import { formatSessionRows } from '#/kit/cards/sessionRows';
import { isBexaActivatedSelector } from '#/modules/coach';
import {
  hasNewsSelector,
  isNewsConfigActivated,
  isNewsLoadingSelector,
  isNewsRefreshingSelector,
} from '#/modules/news';
import { formatTrainingForCard, reducerToSelector } from '#/modules/paths';

import { FLAGS } from './constants';
import type { HomeUpcomingSession } from './formatters';
import type { Section } from './reducer';

export type ListCardItem = {
  id: number;
  title: string;
  subtitle: string;
  imageUri?: string | null;
  data: ListCardRow[];
  disabled?: boolean;
};

const upcomingSessionsSelector = (state: RootState) => state.dashboard.upcomingSessions;
const trainingsSelector = (state: RootState) => state.dashboard.trainings;
const trainingPathsSelector = (state: RootState) => state.dashboard.trainingPaths;
const quickLinksSelector = (state: RootState) => state.dashboard.quickLinks;

export const getValidQuickLinksSelector = createSelector([quickLinksSelector], links =>
  links.filter(({ url }) => url),
);

const toCards = <Item>(
  { list, items }: Section<Item>,
  format: (item: Item, id: number) => ListCardItem | null,
) => list.flatMap(id => (items[id] && format(items[id], id)) ?? []);

const formatSessionForCard = (session: HomeUpcomingSession, id: number) => ({
  id,
  title: session.moduleTitle ?? '',
  subtitle: session.trainingTitle ?? '',
  imageUri: session.imageUri,
  data: formatSessionRows(session),
});

export const upcomingSessionsGenerator = () =>
  createSelector([upcomingSessionsSelector], section => toCards(section, formatSessionForCard));

export const trainingsGenerator = () =>
  createSelector([trainingsSelector], section => toCards(section, formatTrainingForCard));

export const trainingPathsGenerator = () =>
  createSelector([trainingPathsSelector], section => toCards(section, reducerToSelector));

export const trainingPathsByProgressGenerator = () =>
  createSelector([trainingPathsSelector], ({ items }) => {
    const paths = Object.values(items);
    const countAt = (progress: number) => paths.filter(path => path.trainingPathProgress === progress).length;
    return {
      nbNotStartedTrainingPath: countAt(0),
      nbFinishedTrainingPath: countAt(100),
      nbOngoingTrainingPath: paths.length - countAt(0) - countAt(100),
    };
  });

export const trainingStatisticsSelector = createSelector([statisticsSelector], statistics => ({
  nbOnGoingTrainings: statistics?.nbOnGoingTrainings,
  nbNotStartedTrainings: statistics?.nbNotStartedTrainings,
  nbCompletedTrainings: statistics?.nbCompletedTrainings,
}));

const hasUpcomingSessionsSelector = (state: RootState) => upcomingSessionsSelector(state).list.length > 0;
const hasTrainingsSelector = (state: RootState) => trainingsSelector(state).list.length > 0;
const hasTrainingPathsSelector = (state: RootState) => trainingPathsSelector(state).list.length > 0;

const hasSectionsToDisplaySelector = (state: RootState) =>
  hasUpcomingSessionsSelector(state) || hasTrainingsSelector(state) || hasTrainingPathsSelector(state);

/** Until then, an empty Home doesn't mean that there are no trainings. */
export const areTrainingsFetchedSelector = (state: RootState) =>
  trainingsSelector(state).lastFetchDate !== null;

export const areSectionsFetchedSelector = ({ dashboard }: RootState) =>
  [dashboard.upcomingSessions, dashboard.trainings, dashboard.trainingPaths].every(
    ({ lastFetchDate }) => lastFetchDate !== null,
  );

export const hasQuickLinksSelector = (state: RootState) => getValidQuickLinksSelector(state).length > 0;

export const hasStatisticsSelector = (state: RootState) => {
  const statistics = statisticsSelector(state);
  return Boolean(statistics?.trainingsNotStartedCount || statistics?.pendingEvaluationsCount);
};

const hasStoredSectionsSelector = (state: RootState) =>
  hasSectionsToDisplaySelector(state) || hasQuickLinksSelector(state);

/** Statistics or quick links alone are enough to replace the empty state. */
export const hasContentSelector = (state: RootState) =>
  hasStoredSectionsSelector(state) || hasStatisticsSelector(state);

const isObjectivesActivatedSelector = settingGenerator('objectives', 'activated');

export const shouldDisplayObjectivesSelector = (state: RootState) =>
  Boolean(isObjectivesActivatedSelector(state) && hasObjectivesSelector(state));

export const shouldDisplayNewsSelector = (state: RootState) =>
  hasNewsSelector(state) && isNewsConfigActivated(state);

export const shouldDisplayWelcomeMessageSelector = (state: RootState) =>
  isBexaActivatedSelector(state) &&
  (hasTrainingsSelector(state) || hasTrainingPathsSelector(state)) &&
  wasLastUpdateBotForTwentyDaysSelector(state);

const areSectionsLoadingSelector = createFlagSelector(FLAGS.LOADING, true);
const areSectionsRefreshingSelector = createFlagSelector(FLAGS.REFRESHING);

/** Statistics or news alone don't count while the sections load: they would look as if there were no trainings. */
export const canReplaceLoaderSelector = (state: RootState) =>
  hasStoredSectionsSelector(state) ||
  (!areSectionsLoadingSelector(state) && (hasStatisticsSelector(state) || shouldDisplayNewsSelector(state)));

export const isLoadingSelector = (state: RootState) =>
  isNewsLoadingSelector(state) || areSectionsLoadingSelector(state);

export const isRefreshingSelector = (state: RootState) =>
  isNewsRefreshingSelector(state) || areSectionsRefreshingSelector(state);
