import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { metrics } from '#/kit/theme/metrics';

import { IconTextRow } from './IconTextRow';

type SessionInfoProps = Partial<
  Record<'date' | 'seats' | 'location' | 'duration' | 'virtual' | 'language', ReactNode>
>;

export function SessionInfo({ date, seats, location, duration, virtual, language }: SessionInfoProps) {
  return (
    <View style={styles.rows}>
      <IconTextRow iconName="calendar" text={date} />
      <IconTextRow iconName="user-check" text={seats} />
      <IconTextRow iconName="place" text={location} />
      <IconTextRow iconName="time" text={duration} />
      <IconTextRow iconName="screen" text={virtual} />
      <IconTextRow iconName="globe" text={language} />
    </View>
  );
}

const styles = StyleSheet.create({ rows: { gap: metrics.GRIDx1 } });
