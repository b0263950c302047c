import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { settings } from '#/core/config/settings';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { permissions } from '#/core/services/Permissions';
import { subdomainSelector } from '#/core/session/authenticationSelectors';
import { useAppSelector } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { VideoPlayer } from '#/kit/media/VideoPlayer';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import type { NewsItem } from '../formatters';
import { ImageOverlay } from './ImageOverlay';

/** Keeps white text readable on a light image. */
const SCRIM = ['rgba(0,0,0,0)', 'rgba(0,0,0,0.55)', 'rgba(0,0,0,0.7)'] as const;
/** An image with a link is darkened already. */
const LIGHT_SCRIM = ['rgba(0,0,0,0)', 'rgba(0,0,0,0.25)', 'rgba(0,0,0,0.4)'] as const;

const openLink = async (url: string, title: string, subdomain: string | null) => {
  await permissions.requestTrackingTransparency();
  const redirect = settings.newsDocumentsRedirect;
  if (subdomain === redirect.subdomain && url === redirect.url) NavigationService.navigate('LegalDocuments');
  else NavigationService.navigate('News', { url, title: title.toUpperCase() });
};

function SlideMedia({ item: { type, image, link } }: { item: NewsItem }) {
  if (type === 'video') {
    // Browsers refuse to autoplay with sound.
    const isMuted = device.system === 'web';
    // The player only autoplays its first source, and the URL changes once the video is cached.
    return (
      <VideoPlayer
        key={image}
        uri={image}
        shouldPlay
        isLooping
        useNativeControls={false}
        contentFit="cover"
        fixAudio
        isMuted={isMuted}
      />
    );
  }
  return (
    <ImageOverlay
      source={image ? { uri: image } : undefined}
      overlayAlpha={link ? 0.4 : 0}
      blurRadius={link ? 1 : 0}
      containerStyle={styles.fill}
    />
  );
}

function SlideCaption({ item: { title, description, link } }: { item: NewsItem }) {
  if (!title && !description) return null;
  return (
    <LinearGradient colors={link ? LIGHT_SCRIM : SCRIM} style={styles.caption}>
      <ThemedText
        weight="bold"
        size="m"
        color={colors.white}
        numberOfLines={2}
        useDefaultLineHeight
        style={styles.text}
      >
        {title}
      </ThemedText>
      <ThemedText size="s" color={colors.white} numberOfLines={2} useDefaultLineHeight style={styles.text}>
        {description}
      </ThemedText>
    </LinearGradient>
  );
}

export const NewsSlide = memo(function NewsSlide({ item, isActive }: { item: NewsItem; isActive: boolean }) {
  const subdomain = useAppSelector(subdomainSelector);
  const { link, title, description } = item;
  const content = (
    <View style={styles.slide}>
      <SlideMedia item={item} />
      <SlideCaption item={item} />
    </View>
  );
  if (!link) return content;
  return (
    <Touchable
      accessibilityLabel={title || description ? undefined : i18n.t('news')}
      focusable={isActive}
      activeOpacity={0.85}
      onPress={() => void openLink(link, title ?? '', subdomain)}
      style={styles.button}
    >
      {content}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  button: { flex: 1, borderRadius: metrics.BORDER_RADIUS },
  slide: {
    flex: 1,
    overflow: 'hidden',
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.ravenGrey,
  },
  caption: {
    position: 'absolute',
    start: 0,
    end: 0,
    bottom: 0,
    gap: metrics.GRIDx1,
    padding: metrics.CARD_PADDING,
    paddingTop: metrics.GRIDx10,
  },
  text: { maxWidth: 700 },
});
