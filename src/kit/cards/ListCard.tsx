import type { ImageSourcePropType, StyleProp, ViewStyle } from 'react-native';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '#/kit/buttons/Touchable';
import { addressedSource } from '#/kit/images/imageSources';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { useIsNarrow } from '#/kit/theme/useIsNarrow';
import { device } from '#/platform/device';

import type { ListCardOptions, ListCardRow } from './ListCard.types';
import { ListCardRows } from './ListCardRows';
import { ListCardTitle } from './ListCardTitle';

interface ListCardProps {
  title: string;
  subtitle: string;
  imageUri?: string | null;
  /** Takes precedence over `imageUri`. */
  imageSource?: ImageSourcePropType;
  /** A larger image, with the rows beside it instead of below. */
  imageFillStart?: boolean;
  onPress?: () => void;
  disabled?: boolean;
  data?: ListCardRow[];
  options?: ListCardOptions;
  numberOfLinesTitle?: number;
  numberOfLinesSubtitle?: number;
  removeHeader?: boolean;
  removePlaceholderImage?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

const IMAGE_SIDE = device.isTablet ? 70 : 55;

/** The card of a training, a path or a session in carousels and lists. */
function ListCardView({
  title,
  subtitle,
  imageUri,
  imageSource = { uri: imageUri ?? undefined },
  imageFillStart = false,
  onPress,
  disabled = false,
  data = [],
  options,
  numberOfLinesTitle,
  numberOfLinesSubtitle,
  removeHeader = false,
  removePlaceholderImage = false,
  containerStyle,
}: ListCardProps) {
  // A large image would leave the rows beside it no room.
  const isNarrow = useIsNarrow();
  const imageSide = imageFillStart && !isNarrow ? IMAGE_SIDE * 1.8 : IMAGE_SIDE;
  const rows = <ListCardRows data={data} options={options} />;

  const content = (
    <>
      {!removeHeader && (
        <View style={styles.header}>
          <ImageWithPlaceholder
            source={removePlaceholderImage ? imageSource : addressedSource(imageSource)}
            placeholderIconName={removePlaceholderImage ? undefined : 'school'}
            width={imageSide}
            height={imageSide}
            borderRadius={metrics.BORDER_RADIUS}
          />
          <View style={styles.texts}>
            <ListCardTitle {...{ title, subtitle, disabled, numberOfLinesTitle, numberOfLinesSubtitle }} />
            {imageFillStart && rows}
          </View>
        </View>
      )}
      {!imageFillStart && rows}
    </>
  );
  const style = [
    commonStyles.card,
    styles.card,
    containerStyle,
    disabled && styles.disabled,
    removeHeader && styles.headless,
  ];
  if (!onPress) {
    return (
      <View accessible style={style}>
        {content}
      </View>
    );
  }
  return (
    <Touchable hitSlop={0} disabled={disabled} onPress={onPress} style={style}>
      {content}
    </Touchable>
  );
}

export const ListCard = Object.assign(ListCardView, { Title: ListCardTitle, CustomData: ListCardRows });

const styles = StyleSheet.create({
  card: { width: device.isTablet ? 380 : 300, padding: metrics.CARD_PADDING },
  headless: { paddingTop: 0 },
  disabled: { opacity: metrics.DISABLED_OPACITY },
  header: { flexDirection: 'row', gap: metrics.CARD_PADDING },
  texts: { flex: 1 },
});
