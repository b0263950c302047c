import { StyleSheet, View } from 'react-native';

import { metrics } from '#/kit/theme/metrics';

import type { ListCardOptions, ListCardRow } from './ListCard.types';
import { ListCardIconRow } from './ListCardIconRow';
import { ListCardInfosRow } from './ListCardInfosRow';
import { ListCardProgressRow } from './ListCardProgressRow';

interface ListCardRowsProps {
  data?: ListCardRow[];
  options?: ListCardOptions;
}

function renderRow(row: ListCardRow) {
  if (row.type === 'PROGRESS') return <ListCardProgressRow {...row} />;
  if (row.type === 'INFOS') return <ListCardInfosRow {...row} />;
  return <ListCardIconRow {...row} />;
}

export function ListCardRows({ data, options }: ListCardRowsProps) {
  return (
    <View style={styles.rows}>
      {Array.isArray(data) &&
        data.map((row, position) => (
          <View key={position} style={styles.line}>
            {renderRow({ ...row, ...options })}
          </View>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { flexGrow: 1, flexShrink: 1, justifyContent: 'center' },
  line: { flexDirection: 'row', marginTop: metrics.GRIDx2 },
});
