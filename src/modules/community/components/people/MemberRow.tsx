import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Avatar } from '#/kit/images/Avatar';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import type { PersonRow } from '../../selectors/views';
import { Caption } from '../Caption';

interface MemberRowProps {
  person: Omit<PersonRow, 'userId'>;
  avatarWidth?: number;
  nameWeight?: 'bold' | 'medium';
  /** Drawn over the avatar. */
  status?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** At the end of the row. */
  children?: ReactNode;
}

export const MemberRow = ({
  person,
  avatarWidth = 40,
  nameWeight = 'bold',
  status,
  style,
  children,
}: MemberRowProps) => (
  <View style={[styles.row, style]}>
    <View>
      <Avatar
        width={avatarWidth}
        imageUrl={person.picture}
        firstName={person.firstname}
        lastName={person.lastname}
      />
      {status}
    </View>
    <View style={styles.texts}>
      <ThemedText weight={nameWeight} numberOfLines={1}>
        {person.displayName}
      </ThemedText>
      <Caption numberOfLines={1}>{person.roleName}</Caption>
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx3,
    paddingHorizontal: metrics.PAGE_PADDING,
    paddingVertical: metrics.GRIDx2,
  },
  texts: { flex: 1, gap: 3 },
});
