import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

const IMAGE_SIZE = 36;

/** Aligns content with the heading's title. */
export const MODULE_INDENT = IMAGE_SIZE + metrics.GRIDx2;

interface ModuleHeadingProps {
  imageSource?: ImageSourcePropType;
  title?: string;
  subtitle?: string;
}

export function ModuleHeading({ imageSource, title, subtitle }: ModuleHeadingProps) {
  return (
    <View style={styles.row}>
      {imageSource ? <Image source={imageSource} style={styles.image} /> : null}
      <View style={styles.texts}>
        <ThemedText weight="medium" numberOfLines={3} useDefaultLineHeight>
          {title}
        </ThemedText>
        {subtitle ? (
          <ThemedText size="s" color={colors.ravenGrey} numberOfLines={3} useDefaultLineHeight>
            {subtitle}
          </ThemedText>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, minHeight: 44 },
  image: { width: IMAGE_SIZE, height: IMAGE_SIZE },
  texts: { flex: 1 },
});
