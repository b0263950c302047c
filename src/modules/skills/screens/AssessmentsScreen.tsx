import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useGeneratedSelector } from '#/core/store/hooks';

import { fetchAssessments, loadMoreAssessments, refreshAssessments } from '../actions';
import { AssessmentCard } from '../components/AssessmentCard';
import { AssessmentsFrame } from '../components/AssessmentsFrame';
import { getAssessmentsFlags, NB_ASSESSMENTS_PER_FETCH } from '../constants';
import { assessmentsGenerator } from '../selectors';

export function AssessmentsScreen({ route }: ScreenProps<'Assessments'>) {
  const { trainingId, skillId } = route.params;
  const assessments = useGeneratedSelector(assessmentsGenerator, { trainingId, skillId });
  return (
    <AssessmentsFrame
      items={assessments}
      flags={getAssessmentsFlags(trainingId, skillId)}
      actions={{
        fetch: fetchAssessments(trainingId, skillId),
        refresh: refreshAssessments(trainingId, skillId),
        loadMore: loadMoreAssessments(trainingId, skillId),
      }}
      numberPerPage={NB_ASSESSMENTS_PER_FETCH}
      keyExtractor={({ assessmentId }) => String(assessmentId)}
      renderCard={assessment => <AssessmentCard {...assessment} />}
    />
  );
}
