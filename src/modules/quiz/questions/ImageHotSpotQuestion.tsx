import { useEffect, useState } from 'react';
import { Image, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { type FlagName, storeFlag } from '#/core/store/flags';
import { useAppDispatch, useGeneratedSelector } from '#/core/store/hooks';
import { Pressable } from '#/kit/buttons/Pressable';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { Loader } from '#/kit/feedback/Loader';
import { Pop } from '#/kit/feedback/Pop';
import { StatusBadge } from '#/kit/feedback/StatusBadge';
import { useDisplayUri } from '#/kit/images/useDisplayUri';
import { useQuestionCard } from '#/kit/questions/QuestionCard';
import { toLayoutSide } from '#/kit/text/textSides';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import {
  getImageErrorFlag,
  type HotSpotMarker,
  imageHotSpotContentGenerator,
  imageHotSpotMarkersGenerator,
  STATE_CORRECTION,
  STATE_IN_PROGRESS,
} from '#/modules/learning';

import { QuestionLayout } from './QuestionLayout';
import type { QuestionViewProps } from './types';
import { useAnswer } from './useAnswer';
import { type Size, ZoomableImage } from './ZoomableImage';

const MARKER_SIZE = 30;
const ANIMATION_DURATION = 625;

/** The image's width divided by its height: undefined while it loads, null if it cannot be read. */
function useImageRatio(uri: string | undefined, errorFlag: FlagName) {
  const dispatch = useAppDispatch();
  const [ratio, setRatio] = useState<number | null>();
  const [tries, setTries] = useState(0);
  useEffect(() => {
    if (!uri) return;
    Image.getSize(
      uri,
      (width, height) => setRatio(width > 0 && height > 0 ? width / height : null),
      () => setRatio(null),
    );
  }, [uri, tries]);
  useEffect(() => {
    if (ratio !== undefined) dispatch(storeFlag(errorFlag, ratio === null));
  }, [dispatch, errorFlag, ratio]);
  const retry = () => {
    setRatio(undefined);
    setTries(tries + 1);
  };
  return { ratio, retry };
}

/** From the image's physical left edge, also in a right-to-left layout. */
const placeAt = ({ x, y }: HotSpotMarker, { width, height }: Size, offset = MARKER_SIZE / 2): ViewStyle => ({
  position: 'absolute',
  top: y * height - offset,
  [toLayoutSide('left', isRTLMode())]: x * width - offset,
});

const Counter = ({ placed, expected }: { placed: number; expected: number }) => (
  <View style={styles.counter}>
    <ThemedText accessibilityLiveRegion="polite" size="m" weight="bold">{`${placed}/${expected}`}</ThemedText>
    {placed === expected && (
      <Pop duration={ANIMATION_DURATION}>
        <Icon name="check-circle" size={20} color={colors.heatherGrey} />
      </Pop>
    )}
  </View>
);

type MarkersProps = { markers: HotSpotMarker[]; size: Size; onRemove?: (index: number) => void };

const Markers = ({ markers, size, onRemove }: MarkersProps) =>
  markers.map((marker, index) => (
    <Pressable
      key={`${index}/${marker.x}/${marker.y}`}
      role="button"
      aria-label={onRemove ? `${i18n.t('remove')} ${index + 1}` : String(index + 1)}
      disabled={!onRemove}
      onPress={() => onRemove?.(index)}
      style={[styles.round, placeAt(marker, size)]}
    >
      <Pop effect="pulse" duration={ANIMATION_DURATION} style={[styles.round, styles.marker]} />
    </Pressable>
  ));

type CorrectionProps = ReturnType<ReturnType<typeof imageHotSpotMarkersGenerator>> & {
  tally: number[];
  size: Size;
};

const Correction = ({ markers, correctAreasSizes, userAnswersMarkers, tally, size }: CorrectionProps) => (
  <>
    {userAnswersMarkers.map((point, index) => (
      <View
        key={index}
        accessible
        role="img"
        aria-label={i18n.t(tally[index] === 1 ? 'right' : 'wrong')}
        style={placeAt(point, size)}
      >
        <StatusBadge status={tally[index] === 1 ? 'done' : 'fails'} size={MARKER_SIZE} />
      </View>
    ))}
    {markers.map((corner, index) => {
      const { width = 0, height = 0 } = correctAreasSizes[index] ?? {};
      const area = { width: width * size.width, height: height * size.height };
      return <View key={index} style={[styles.zone, placeAt(corner, size, 0), area]} />;
    })}
  </>
);

export function ImageHotSpotQuestionContainer({ content, stepState }: QuestionViewProps<'imagehotspot'>) {
  const [, storeAnswer] = useAnswer(content);
  const { questionImage, answerTally } = useGeneratedSelector(imageHotSpotContentGenerator, { content });
  const points = useGeneratedSelector(imageHotSpotMarkersGenerator, { content, stepState });
  const uri = useDisplayUri(questionImage);
  const { ratio, retry } = useImageRatio(uri, getImageErrorFlag(content));
  const { contentWidth: width = metrics.getMediaMaxWidth() } = useQuestionCard();
  if (questionImage && ratio === undefined) return <Loader />;

  const { markers } = points;
  const expected = Number(content.answerNumber ?? 0);
  const isAnswering = stepState === STATE_IN_PROGRESS;
  const size = { width, height: width / (ratio ?? 1) };
  const addMarker = (marker: HotSpotMarker) => storeAnswer([...markers, marker]);
  const removeMarker = (index: number) => storeAnswer(markers.filter((_, other) => other !== index));

  return (
    <QuestionLayout content={content} stepState={stepState} instructions="imagehotspot_instructions">
      {stepState !== STATE_CORRECTION && <Counter placed={markers.length} expected={expected} />}
      {ratio === null && (
        <ErrorView
          iconName="frown-o"
          color={colors.ravenGrey}
          text={i18n.t('something_went_wrong')}
          buttonText={i18n.t('retry')}
          onPress={retry}
        />
      )}
      {ratio ? (
        <ZoomableImage
          source={{ uri }}
          size={size}
          label={i18n.t('imagehotspot_instructions')}
          onPress={isAnswering && markers.length < expected ? addMarker : undefined}
        >
          {stepState === STATE_CORRECTION ? (
            <Correction {...points} tally={answerTally} size={size} />
          ) : (
            <Markers markers={markers} size={size} onRemove={isAnswering ? removeMarker : undefined} />
          )}
        </ZoomableImage>
      ) : null}
    </QuestionLayout>
  );
}

const styles = StyleSheet.create({
  counter: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx1,
    height: 22,
  },
  round: { width: MARKER_SIZE, height: MARKER_SIZE, borderRadius: MARKER_SIZE / 2 },
  marker: {
    borderWidth: 3,
    borderColor: colors.white,
    backgroundColor: colors.blue,
    ...metrics.getElevation(),
  },
  zone: { borderWidth: 1.4, borderColor: '#969696', backgroundColor: colors.green, opacity: 0.5 },
});
