import { type PropsWithChildren, type ReactNode, useState } from 'react';
import { type ImageSourcePropType, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { ScrollView } from '#/kit/lists/ScrollView';
import { metrics } from '#/kit/theme/metrics';

import { ILLUSTRATION_GAP, ILLUSTRATION_SIZE } from './GreetingsHeader';

/** Takes the room that the rest of the page leaves, up to its full size. */
function Illustration({ image, size }: { image: ImageSourcePropType; size: number }) {
  const maxHeight = size + ILLUSTRATION_GAP;
  const [hasRoom, setHasRoom] = useState(true);
  return (
    <View
      onLayout={({ nativeEvent }) => setHasRoom(nativeEvent.layout.height > maxHeight / 3)}
      style={[styles.illustration, { maxHeight }, !hasRoom && styles.hidden]}
    >
      <ImageWithPlaceholder
        source={image}
        width={size}
        height={size}
        resizeMode="contain"
        style={styles.image}
      />
      <View style={styles.gap} />
    </View>
  );
}

interface IllustratedPageProps extends PropsWithChildren {
  image: ImageSourcePropType;
  imageSize?: number;
  /** The main buttons, which stay in sight while the content scrolls. */
  footer: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Centres its content. In a short window the illustration shrinks first, and then the content scrolls. */
export function IllustratedPage({
  image,
  imageSize = ILLUSTRATION_SIZE,
  footer,
  style,
  children,
}: IllustratedPageProps) {
  return (
    <View style={[styles.page, style]}>
      <Illustration image={image} size={imageSize} />
      {/* The view is only as high as the text, so a bounce would cut it off. */}
      <ScrollView alwaysBounceVertical={false} keyboardShouldPersistTaps="handled" style={styles.content}>
        {children}
      </ScrollView>
      <View style={styles.footer}>{footer}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', padding: metrics.GRIDx3 },
  illustration: { flex: 1, alignItems: 'center' },
  image: { flexShrink: 1, borderRadius: metrics.BORDER_RADIUS },
  gap: { flexShrink: 1, height: ILLUSTRATION_GAP },
  hidden: { opacity: 0 },
  content: { flexGrow: 0 },
  // Separates the buttons from content that scrolls under them. Content that fits ends in a larger margin.
  footer: { marginTop: -metrics.GRIDx2, paddingTop: metrics.GRIDx2, backgroundColor: colors.white },
});
