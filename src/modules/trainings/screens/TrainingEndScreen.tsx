import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { BackLink } from '#/kit/buttons/BackLink';
import { Button } from '#/kit/buttons/Button';
import { IconButton } from '#/kit/buttons/IconButton';
import { FadeIn } from '#/kit/feedback/FadeIn';
import { Loader } from '#/kit/feedback/Loader';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { ScrollView } from '#/kit/lists/ScrollView';
import { HeadingText } from '#/kit/text/HeadingText';
import { TextUtils } from '#/kit/text/TextUtils';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { useSideInset } from '#/kit/theme/useSideInset';
import {
  hasUnfinishedItemGenerator,
  trainingEnd,
  trainingEndGenerator,
  type TrainingEndView,
} from '#/modules/learning';
import { device } from '#/platform/device';

import { BackErrorView } from '../components/BackErrorView';
import { IMAGE_SIZE, TrainingEndItem } from '../components/TrainingEndItem';
import { useBottomPadding } from '../components/useBottomPadding';
import { useStart } from '../components/useStart';
import { FLAGS } from '../constants';

const ENTRANCE_DURATION = 800;

const isLoadingSelector = createFlagSelector(FLAGS.endLoading, true);

function Summary({ item, listTitle, listItems = [] }: TrainingEndView) {
  return (
    <View style={styles.card}>
      <TrainingEndItem {...item} />
      {listTitle ? (
        <HeadingText type="title2" role="heading" color={colors.slateGrey} style={styles.listTitle}>
          {listTitle.toUpperCase()}
        </HeadingText>
      ) : null}
      {listItems.map((entry, position) => (
        <TrainingEndItem key={position} {...entry} />
      ))}
    </View>
  );
}

function Verdict({ view }: { view: TrainingEndView }) {
  const readableWidth = metrics.getReadableWidthStyle(useScreenOrientation());
  const paddingBottom = useBottomPadding();
  const end = metrics.PAGE_PADDING + useSideInset();
  return (
    <ScrollView contentContainerStyle={[styles.content, { paddingBottom }]}>
      <FadeIn duration={ENTRANCE_DURATION} fromBelow style={readableWidth}>
        <GreetingsHeader image={view.image} title={view.title} />
        <ThemedText align="center" style={styles.subtitle}>
          {TextUtils.formatBoldText(view.subtitle)}
        </ThemedText>
        <Summary {...view} />
        <Button text={view.mainButtonText} onPress={view.mainButtonCallback} style={styles.button} />
        {view.backButtonText ? (
          <BackLink text={view.backButtonText} onPress={view.backButtonCallback} />
        ) : null}
      </FadeIn>
      <IconButton
        name="fail"
        size={14}
        color={colors.baliHaiGrey}
        accessibilityLabel={i18n.t('close')}
        onPress={view.backButtonCallback}
        style={[styles.close, { end }]}
      />
    </ScrollView>
  );
}

function EndCheck({ trainingId }: { trainingId: number }) {
  const dispatch = useAppDispatch();
  const view = useGeneratedSelector(trainingEndGenerator, { trainingId });
  const isUnfinished = useGeneratedSelector(hasUnfinishedItemGenerator, { trainingId });
  const isLoading = useAppSelector(isLoadingSelector);
  const isError = useFlag(FLAGS.endError);
  const isStarted = useStart(() => void dispatch(trainingEnd(trainingId)));
  const [hasWarned, setHasWarned] = useState(false);

  // Check again: the last result arrived after the learner was told that something is left to do.
  if (hasWarned && isUnfinished === false) return <EndCheck trainingId={trainingId} />;
  if (isLoading || !isStarted) return <Loader />;
  if (isUnfinished && !hasWarned) setHasWarned(true);
  return isError || !view ? <BackErrorView /> : <Verdict view={view} />;
}

export function TrainingEndScreen({ route }: ScreenProps<'TrainingEnd'>) {
  const trainingId = Number(route.params?.trainingId);
  // The route can be reused for another training, which needs a check of its own.
  return <EndCheck key={trainingId} trainingId={trainingId} />;
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingTop: metrics.GRIDx6 },
  subtitle: { lineHeight: device.isTablet ? 24 : 21 },
  card: {
    marginVertical: metrics.ELEMENTS_SPACING,
    paddingHorizontal: metrics.GRIDx4,
    paddingVertical: metrics.GRIDx2,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
  },
  listTitle: {
    marginStart: IMAGE_SIZE + metrics.GRIDx2,
    marginTop: metrics.GRIDx3,
    marginBottom: metrics.GRIDx1,
  },
  button: { alignSelf: 'center' },
  close: { position: 'absolute', top: metrics.PAGE_PADDING },
});
