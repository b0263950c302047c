import { memo, useState } from 'react';
import { Image, StyleSheet, useWindowDimensions } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch, useFlag } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { SwitchMenu } from '#/kit/buttons/SwitchMenu';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import { ScrollView } from '#/kit/lists/ScrollView';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { useSideInset } from '#/kit/theme/useSideInset';
import { refreshResults } from '#/modules/learning';
import { device } from '#/platform/device';

import { getResultsFlags } from '../../constants';
import { useBottomPadding } from '../useBottomPadding';
import { GroupRanking } from './GroupRanking';
import { MyResults } from './MyResults';

const ILLUSTRATION_SIZE = device.isTablet ? 150 : 100;

function ResultsView({ trainingId, position }: { trainingId: number; position: number }) {
  const flags = getResultsFlags(trainingId);
  const isLoading = useFlag(flags.loading);
  const isError = useFlag(flags.error);
  if (isLoading) return <Loader />;
  if (isError) return <EmptyContent iconName="frown-o" text={i18n.t('something_went_wrong')} />;
  return position === 0 ? <MyResults trainingId={trainingId} /> : <GroupRanking trainingId={trainingId} />;
}

export const TrainingResultsTab = memo(function TrainingResultsTab({ trainingId }: { trainingId: number }) {
  const dispatch = useAppDispatch();
  const [position, setPosition] = useState(0);
  const isRefreshing = useFlag(getResultsFlags(trainingId).refreshing);
  const { width } = useWindowDimensions();
  const minPadding = metrics.PAGE_PADDING + useSideInset();
  const paddingHorizontal = Math.max(minPadding, (width - commonStyles.column.maxWidth) / 2);
  const paddingBottom = useBottomPadding();

  return (
    <ScrollView
      refreshing={isRefreshing}
      onRefresh={() => dispatch(refreshResults(trainingId))}
      style={styles.tab}
      contentContainerStyle={[styles.content, { paddingHorizontal, paddingBottom }]}
    >
      <Image source={illustrations.results} resizeMode="contain" style={styles.illustration} />
      <SwitchMenu
        items={[i18n.t('my_results'), i18n.t('group_ranking')]}
        menuWidth={width - 2 * paddingHorizontal}
        position={position}
        onPress={setPosition}
      />
      <ResultsView trainingId={trainingId} position={position} />
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  tab: { backgroundColor: colors.polarGrey },
  content: { flexGrow: 1, gap: metrics.GRIDx4, paddingTop: metrics.PAGE_PADDING },
  illustration: { alignSelf: 'center', width: ILLUSTRATION_SIZE, height: ILLUSTRATION_SIZE },
});
