import { StyleSheet, View } from 'react-native';

import { DateUtils } from '#/core/dates/DateUtils';
import { illustrations } from '#/images/images';
import { metrics } from '#/kit/theme/metrics';

import { getLanguageName } from '../catalogUtils';
import type { SessionGroupRow } from '../selectors/modules';
import { IconTextRow } from './IconTextRow';
import { MODULE_INDENT, ModuleHeading } from './ModuleHeading';

export function GroupSessions({ sessions }: Pick<SessionGroupRow, 'sessions'>) {
  return sessions.map(session => (
    <View key={session.id} style={styles.session}>
      <ModuleHeading
        imageSource={
          illustrations[session.sessionType === 'virtual' ? 'virtual-session' : 'face-to-face-session']
        }
        title={session.title}
      />
      <View style={styles.rows}>
        <IconTextRow
          iconName="calendar"
          text={DateUtils.formatSessionDate(session.startDate, session.endDate)}
        />
        {session.sessionType === 'face-to-face' && (
          <IconTextRow iconName="place" text={session.location || '-'} />
        )}
        <View style={styles.pair}>
          <IconTextRow iconName="time" text={DateUtils.clockFormatTime(session.sessionDuration)} />
          <IconTextRow iconName="globe" text={getLanguageName(session.language) ?? '-'} />
        </View>
      </View>
    </View>
  ));
}

const styles = StyleSheet.create({
  session: { gap: metrics.GRIDx1, marginTop: metrics.GRIDx1, marginBottom: metrics.GRIDx2 },
  rows: { marginStart: MODULE_INDENT, gap: metrics.GRIDx1 },
  pair: { flexDirection: 'row', gap: metrics.GRIDx4 },
});
