import { TAB_INDEXES } from '#/core/content/trainingUtils';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppSelector, useGeneratedSelector } from '#/core/store/hooks';

import {
  trainingPathsByProgressGenerator,
  trainingPathsGenerator,
  trainingsGenerator,
  trainingStatisticsSelector,
  upcomingSessionsGenerator,
} from '../selectors';
import { HomeSectionList, type SectionProps } from './HomeSectionList';

/** The tab that "see more" opens: the ongoing one, unless it is known to be empty. */
const getInitialTabIndex = (ongoing: number | undefined, notStarted: number | null | undefined) => {
  if (ongoing !== 0) return TAB_INDEXES.ONGOING;
  return notStarted ? TAB_INDEXES.NOT_STARTED : TAB_INDEXES.FINISHED;
};

export function UpcomingSessionsSection(props: SectionProps) {
  const items = useGeneratedSelector(upcomingSessionsGenerator, undefined);
  return (
    <HomeSectionList
      {...props}
      title={i18n.t('upcoming_classroom_sessions')}
      items={items}
      onPressItem={({ title, id }) => NavigationService.navigate('SessionDetail', { title, sessionId: id })}
      onPressSeeMore={() => NavigationService.navigate('UpcomingSessions')}
      hasUnevenCards
    />
  );
}

export function TrainingsSection(props: SectionProps) {
  const items = useGeneratedSelector(trainingsGenerator, undefined);
  const { nbOnGoingTrainings, nbNotStartedTrainings } = useAppSelector(trainingStatisticsSelector);
  const initialTabIndex = getInitialTabIndex(nbOnGoingTrainings, nbNotStartedTrainings);
  return (
    <HomeSectionList
      {...props}
      title={i18n.t('my_trainings')}
      items={items}
      onPressItem={({ title, id }) => NavigationService.navigate('Training', { title, trainingId: id })}
      onPressSeeMore={() => NavigationService.navigate('MyTrainings', { initialTabIndex })}
    />
  );
}

export function TrainingPathsSection(props: SectionProps) {
  const items = useGeneratedSelector(trainingPathsGenerator, undefined);
  const counts = useGeneratedSelector(trainingPathsByProgressGenerator, undefined);
  const initialTabIndex = getInitialTabIndex(counts.nbOngoingTrainingPath, counts.nbNotStartedTrainingPath);
  return (
    <HomeSectionList
      {...props}
      title={i18n.t('my_trainings_paths')}
      items={items}
      onPressItem={({ id }) => NavigationService.navigate('TrainingPathDetail', { id })}
      onPressSeeMore={() => NavigationService.navigate('MyTrainingPaths', { initialTabIndex })}
    />
  );
}
