import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useGeneratedSelector } from '#/core/store/hooks';

import { fetchSkills, loadMoreSkills, refreshSkills } from '../actions';
import { AssessmentsFrame } from '../components/AssessmentsFrame';
import { SkillCard } from '../components/SkillCard';
import { getSkillsFlags, NB_SKILLS_PER_FETCH } from '../constants';
import { skillsGenerator } from '../selectors';

export function SkillsScreen({ route }: ScreenProps<'Skills'>) {
  const { trainingId } = route.params;
  const skills = useGeneratedSelector(skillsGenerator, trainingId);
  return (
    <AssessmentsFrame
      items={skills}
      flags={getSkillsFlags(trainingId)}
      actions={{
        fetch: fetchSkills(trainingId),
        refresh: refreshSkills(trainingId),
        loadMore: loadMoreSkills(trainingId),
      }}
      numberPerPage={NB_SKILLS_PER_FETCH}
      keyExtractor={({ skillId }) => String(skillId)}
      renderCard={skill => <SkillCard {...skill} />}
    />
  );
}
