import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Avatar } from '#/kit/images/Avatar';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import type { AssessmentView } from '../selectors';

const AVATAR_SIZE = metrics.GRIDx9;

const UserInfoHeader = ({ firstName, lastName, userDisplayName, imageUrl, date }: AssessmentView) => (
  <View style={styles.header}>
    <Avatar width={AVATAR_SIZE} {...{ firstName, lastName, imageUrl }} />
    <View style={styles.names}>
      <ThemedText weight="bold" useDefaultLineHeight>
        {userDisplayName}
      </ThemedText>
      {date !== '' && (
        <ThemedText weight="light" size="s" useDefaultLineHeight>
          {date}
        </ThemedText>
      )}
    </View>
  </View>
);

/** `isHighlighted` marks a skill's latest assessment. */
export const AssessmentCard = memo(function AssessmentCard({
  isHighlighted = false,
  ...assessment
}: AssessmentView & { isHighlighted?: boolean }) {
  const { primary } = useColors();
  const { criteria, content } = assessment;
  return (
    <View style={[styles.box, isHighlighted && [styles.highlighted, { borderStartColor: primary }]]}>
      <UserInfoHeader {...assessment} />
      {criteria !== '' && (
        <ThemedText weight="medium" size="m" useDefaultLineHeight>
          {criteria}
        </ThemedText>
      )}
      {content !== '' && <ThemedText useDefaultLineHeight>{content}</ThemedText>}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { gap: metrics.GRIDx2 },
  highlighted: { borderStartWidth: 5, paddingStart: metrics.GRIDx3 },
  header: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2 },
  names: { flex: 1 },
});
