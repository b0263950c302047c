import { TAB_INDEXES } from '#/core/content/trainingUtils';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ObjectivesSummary, Statistics } from '#/core/profile/profileTypes';
import type { TextKey } from '#/translations/table';

export interface Accomplishment {
  labelKey: TextKey;
  count: number;
  open: () => void;
}

const openTrainings = (initialTabIndex: number) => () =>
  NavigationService.navigate('MyTrainings', { initialTabIndex });
const openPaths = () =>
  NavigationService.navigate('MyTrainingPaths', { initialTabIndex: TAB_INDEXES.FINISHED });
const openObjectives = () => NavigationService.navigate('Objectives', { index: TAB_INDEXES.FINISHED });
const openCatalog = () => NavigationService.navigate('CatalogStack');

/** Only an explicit 0 hides a tile; a counter that the server left out shows as 0. */
const tile = (labelKey: TextKey, count: number | null | undefined, open: () => void) =>
  count === 0 ? undefined : { labelKey, count: count ?? 0, open };

export const getAccomplishments = (
  statistics: Statistics | null,
  objectives: ObjectivesSummary | undefined,
  hasAccessToCatalog: boolean,
): Accomplishment[] => {
  const trainings = tile(
    'trainings_finished',
    statistics?.nbCompletedTrainings,
    openTrainings(TAB_INDEXES.FINISHED),
  );
  if (!trainings) return [];

  const others = [
    tile('objective_finished', objectives?.nbFinished, openObjectives),
    tile('trainings_path_finished', statistics?.nbCompletedTrainingsPath, openPaths),
  ].filter(other => other !== undefined);
  if (others.length > 0) return [trainings, ...others];

  const openOngoing = openTrainings(TAB_INDEXES.ONGOING);
  const nothingToDo: Accomplishment = {
    labelKey: 'trainings_ongoing',
    count: 0,
    open: hasAccessToCatalog ? openCatalog : openOngoing,
  };
  return [
    trainings,
    tile('trainings_ongoing', statistics?.nbOnGoingTrainings, openOngoing) ??
      tile(
        'trainings_unstarted',
        statistics?.nbNotStartedTrainings,
        openTrainings(TAB_INDEXES.NOT_STARTED),
      ) ??
      nothingToDo,
  ];
};
