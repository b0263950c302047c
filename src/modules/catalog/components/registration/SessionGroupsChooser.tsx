import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { RadioIndicator } from '#/kit/feedback/RadioIndicator';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import type { SessionGroupRow } from '../../selectors/modules';
import { GroupSessions } from '../GroupSessions';

/** Choosing and expanding are sibling controls: screen readers cannot reach one that is nested in another. */
function GroupChoice({
  group,
  isChosen,
  onChoose,
}: {
  group: SessionGroupRow;
  isChosen: boolean;
  onChoose: () => void;
}) {
  const [isOpen, setIsOpen] = useState(false);
  const seats = `${group.seats - group.seatsAvailable} / ${group.seats}`;
  return (
    <View style={styles.group}>
      <View style={styles.heading}>
        <Touchable
          accessibilityRole="radio"
          aria-checked={isChosen}
          hitSlop={0}
          onPress={onChoose}
          style={[styles.area, styles.choice]}
        >
          <RadioIndicator size={14} selected={isChosen} />
          <View style={styles.texts}>
            <ThemedText weight="bold" useDefaultLineHeight>
              {group.title}
            </ThemedText>
            <ThemedText size="s" color={colors.ravenGrey} useDefaultLineHeight>
              {i18n.t('sessions_planned', { count: group.sessions.length })}
            </ThemedText>
          </View>
        </Touchable>
        <Touchable
          accessibilityLabel={`${group.title}, ${seats}`}
          aria-expanded={isOpen}
          hitSlop={0}
          onPress={() => setIsOpen(!isOpen)}
          style={styles.area}
        >
          <ThemedText color={colors.red} style={styles.seats}>
            {seats}
          </ThemedText>
          <Icon name="users-solid" size={16} color={colors.red} />
          <Icon name={isOpen ? 'arrow-up' : 'arrow-down'} size={metrics.GRIDx3} color={colors.baliHaiGrey} />
        </Touchable>
      </View>
      {isOpen && (
        <View style={styles.sessions}>
          <GroupSessions sessions={group.sessions} />
        </View>
      )}
    </View>
  );
}

interface SessionGroupsChooserProps {
  groups: SessionGroupRow[];
  chosenId?: number;
  onChoose: (id: number) => void;
}

export function SessionGroupsChooser({ groups, chosenId, onChoose }: SessionGroupsChooserProps) {
  return (
    <View role="radiogroup" aria-label={i18n.t('training_sessions')}>
      {groups.map(group => (
        <GroupChoice
          key={group.id}
          group={group}
          isChosen={group.id === chosenId}
          onChoose={() => onChoose(group.id)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  group: {
    paddingHorizontal: metrics.PAGE_PADDING,
    borderBottomWidth: 1,
    borderBottomColor: colors.catskillWhite,
  },
  heading: { flexDirection: 'row', gap: metrics.GRIDx3 },
  area: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, paddingVertical: metrics.GRIDx3 },
  choice: { flex: 1 },
  texts: { flex: 1 },
  seats: { writingDirection: 'ltr' },
  sessions: { paddingBottom: metrics.GRIDx3 },
});
