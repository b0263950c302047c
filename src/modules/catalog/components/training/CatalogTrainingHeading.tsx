import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { appCustomization } from '#/core/config/appCustomization';
import { ThumbnailTitle } from '#/kit/cards/ThumbnailTitle';
import { TrainingStatsRow } from '#/kit/cards/TrainingStatsRow';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { metrics } from '#/kit/theme/metrics';

import { trainingHeadingGenerator } from '../../selectors/training';
import { useTrainingData } from '../../selectors/useTrainingData';
import { usePageLayout } from '../usePageLayout';

const BANNER_RATIO = 4;

export const CatalogTrainingHeading = memo(function CatalogTrainingHeading({
  trainingId,
}: {
  trainingId: number;
}) {
  const heading = useTrainingData(trainingHeadingGenerator, trainingId);
  const { width } = useWindowDimensions();
  const { paddingHorizontal } = usePageLayout();
  if (!heading) return null;

  const { bannerImage, title, image, type, ...stats } = heading;
  return (
    <>
      {appCustomization.modules.catalog.displayBanner && (
        <ImageWithPlaceholder source={bannerImage} width="100%" height={width / BANNER_RATIO} />
      )}
      <View style={[styles.heading, { paddingHorizontal }]}>
        <ThumbnailTitle imageSource={{ uri: image }} title={title} subtitle={type} titleNumberOfLines={0} />
        <TrainingStatsRow {...stats} />
      </View>
    </>
  );
});

const styles = StyleSheet.create({ heading: { gap: metrics.GRIDx4, paddingTop: metrics.PAGE_PADDING } });
