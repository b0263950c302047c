import { useLayoutEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useRefreshOnReturn } from '#/core/navigation/useRefreshOnReturn';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import { ListCard } from '#/kit/cards/ListCard';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { Loader } from '#/kit/feedback/Loader';
import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { List } from '#/kit/lists/List';
import { HeadingText } from '#/kit/text/HeadingText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { TrainingHeader } from '#/modules/trainings/ui';

import { fetchPath, refreshPath } from '../actions';
import type { HomeTrainingCard, PathCard } from '../cards';
import { getDetailFlags } from '../constants';
import { pathDetailGenerator, pathErrorSelector } from '../selectors';

function SectionTitle({ text }: { text: string }) {
  return (
    <HeadingText type="title1" role="heading" color={colors.slateGrey} numberOfLines={1} style={styles.row}>
      {text.toUpperCase()}
    </HeadingText>
  );
}

function PathResults({ path: { title, subtitle, data } }: { path: PathCard }) {
  return (
    <>
      <SectionTitle text={i18n.t('my_results')} />
      <ListCard
        {...{ title, subtitle, data }}
        removeHeader
        options={{ displayProgressText: true }}
        containerStyle={[styles.row, styles.results]}
      />
      <SectionTitle text={i18n.t('trainings')} />
    </>
  );
}

const renderTraining = ({ item: { id, progress, ...card } }: { item: HomeTrainingCard }) => (
  <ListCard
    {...card}
    imageFillStart
    onPress={() =>
      NavigationService.navigate('Training', {
        title: card.title,
        trainingId: id,
        trainingProgress: progress,
      })
    }
    containerStyle={styles.row}
  />
);

const getHeaderData = ({ title, subtitle, imageUri }: PathCard) => ({
  title,
  subtitle,
  image: imageUri ? { uri: imageUri } : undefined,
  isFinished: true,
});

export function TrainingPathDetailScreen({ route }: ScreenProps<'TrainingPathDetail'>) {
  const id = Number(route.params?.id ?? -1);
  const dispatch = useAppDispatch();
  const orientation = useScreenOrientation();
  const path = useAppSelector(useMemo(() => pathDetailGenerator(id), [id]));
  const isConnected = useAppSelector(isConnectedSelector);
  const error = useAppSelector(state => pathErrorSelector(state, id));
  const isLoading = useFlag(getDetailFlags(id).loading);
  const isRefreshing = useFlag(getDetailFlags(id).refreshing);

  // A layout effect, so that "no access" does not flash before the loader.
  useLayoutEffect(() => {
    if (isConnected) dispatch(fetchPath(id));
  }, [dispatch, id, isConnected]);
  useRefreshOnReturn(() => dispatch(fetchPath(id)));

  if (!path && !isLoading) {
    return (
      <>
        <HiddenTitle title={i18n.t('training_path')} />
        <ErrorView
          iconName="frown-o"
          text={error}
          buttonText={i18n.t('back')}
          onPress={NavigationService.goBack}
        />
      </>
    );
  }
  return (
    <View style={commonStyles.greyScreen}>
      {!path && <HiddenTitle title={i18n.t('training_path')} />}
      <View style={styles.header}>
        <StatusBarSpacer screenOrientation={orientation} safeSpace />
        <TrainingHeader trainingData={path ? getHeaderData(path) : undefined} />
      </View>
      {path ? (
        <List
          data={path.trainings}
          renderItem={renderTraining}
          keyExtractor={training => String(training.id)}
          ListHeaderComponent={<PathResults path={path} />}
          refreshing={isRefreshing}
          onRefresh={() => dispatch(refreshPath(id))}
          paddingHorizontal={metrics.PAGE_PADDING}
          paddingVertical={metrics.PAGE_PADDING}
          withBottomSpace
        />
      ) : (
        <Loader />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { backgroundColor: colors.white, borderBottomWidth: 1, borderBottomColor: colors.catskillWhite },
  row: { ...commonStyles.column, marginBottom: metrics.GRIDx3 },
  results: { marginBottom: metrics.ELEMENTS_SPACING },
});
