import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useGeneratedSelector } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { nbSkillsGenerator, trainingResultsGenerator } from '#/modules/learning';

import { ResultStatItem } from './ResultStatItem';
import { resultStyles } from './styles';

function SkillsResultCard({ nbSkills, onPress }: { nbSkills: number; onPress: () => void }) {
  const { primary } = useColors();
  return (
    <Touchable onPress={onPress} style={resultStyles.card}>
      <View style={[styles.strip, { backgroundColor: primary }]} />
      <ResultStatItem
        iconName="user-chart"
        description={i18n.t('my_assessments')}
        data={i18n.t('see_more').toUpperCase()}
        extraDescription={i18n.t('nb_skills', { count: nbSkills, nb: nbSkills })}
        isAction
      />
    </Touchable>
  );
}

export function MyResults({ trainingId }: { trainingId: number }) {
  const results = useGeneratedSelector(trainingResultsGenerator, { trainingId });
  const nbSkills = useGeneratedSelector(nbSkillsGenerator, { trainingId });
  if (!results) return null;

  const { totalTime, progress, score, averageScore, nbConnection, lastConnection } = results;
  const separated = { containerStyle: resultStyles.separated };
  return (
    <>
      <View style={resultStyles.card}>
        <ResultStatItem iconName="hourglass-2" description={i18n.t('time_spent')} data={totalTime} />
        <ResultStatItem
          iconName="chart-line"
          description={i18n.t('progression')}
          data={progress}
          {...separated}
        />
        {score ? (
          <ResultStatItem
            iconName="star-rounded"
            description={i18n.t('score')}
            data={score}
            extraDescription={averageScore && i18n.t('average_total', { nb: averageScore })}
            {...separated}
          />
        ) : null}
        <ResultStatItem
          iconName="power-off-solid"
          description={i18n.t('connections')}
          data={nbConnection}
          {...separated}
        />
        <ResultStatItem
          iconName="sign-in-alt"
          description={i18n.t('last_connection')}
          data={lastConnection}
          {...separated}
        />
      </View>
      {nbSkills > 0 && (
        <SkillsResultCard
          nbSkills={nbSkills}
          onPress={() => NavigationService.navigate('Skills', { trainingId })}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    width: 5,
    borderTopStartRadius: metrics.BORDER_RADIUS,
    borderBottomStartRadius: metrics.BORDER_RADIUS,
  },
});
