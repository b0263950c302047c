import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { LinkButton } from '#/kit/buttons/LinkButton';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import type { SkillCardItem } from '../selectors';
import { AssessmentCard } from './AssessmentCard';

export const SkillCard = memo(function SkillCard({
  trainingId,
  skillId,
  skillName,
  nbAssessments,
  ...latest
}: SkillCardItem) {
  return (
    <>
      <View style={styles.header}>
        <ThemedText role="heading" weight="medium" size="m" useDefaultLineHeight style={styles.name}>
          {skillName}
        </ThemedText>
        {nbAssessments > 1 && (
          <LinkButton
            title={`${i18n.t('see_all')} (${nbAssessments})`}
            onPress={() =>
              NavigationService.navigate('Assessments', { trainingId, skillId, title: skillName })
            }
          />
        )}
      </View>
      <AssessmentCard {...latest} isHighlighted />
    </>
  );
});

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, marginBottom: metrics.GRIDx3 },
  name: { flex: 1 },
});
