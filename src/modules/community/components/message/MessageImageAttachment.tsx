import { memo, useState } from 'react';
import { Image, type ImageLoadEvent, StyleSheet, useWindowDimensions, View } from 'react-native';

import { colors, systemColors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Loader } from '#/kit/feedback/Loader';
import { hasUri } from '#/kit/images/imageSources';
import { measureLoadedImage, type Size } from '#/kit/images/measureLoadedImage';
import { useImageLoading } from '#/kit/images/useImageSource';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import type { Attachment } from '../../types';
import { useContentWidth } from '../layout';
import { MessageTouchable } from './MessageTouchable';

const SIDE = 1.9 * metrics.GRIDx10;
const SQUARE: Size = { width: SIDE, height: SIDE };
const MAX_HEIGHT_SHARE = device.isTablet ? 0.2 : 0.4;

/** By file, so that a row which the list mounts again has its final height at once, even if its URL has changed. */
const naturalSizes = new Map<Attachment['id' | 'tempId'], Size>();

function fit({ width, height }: Size, maxWidth: number, maxHeight: number): Size {
  const scale = Math.min(maxWidth / width, maxHeight / height);
  return { width: width * scale, height: height * scale };
}

interface MessageImageAttachmentProps {
  image: Attachment;
  isOnlyOneFile: boolean;
  /** All images of the strip, for the gallery. */
  attachments: Attachment[];
}

export const MessageImageAttachment = memo(function MessageImageAttachment({
  image,
  isOnlyOneFile,
  attachments,
}: MessageImageAttachmentProps) {
  const uri = (isOnlyOneFile ? image.fullSizeUrl : image.mediumSizeUrl) ?? '';
  // A talk is fetched again soon after it opens, and its URLs may be signed anew each time.
  const { sourceProps, hasFailed } = useImageLoading({ uri }, { ignoresQuery: true });
  const shownUri = hasUri(sourceProps.source) ? sourceProps.source.uri : undefined;
  const [loadedUri, setLoadedUri] = useState<string>();
  const maxWidth = useContentWidth();
  const maxHeight = useWindowDimensions().height * MAX_HEIGHT_SHARE;
  const fileId = image.id ?? image.tempId;
  const [naturalSize, setNaturalSize] = useState(naturalSizes.get(fileId));
  const size = isOnlyOneFile && naturalSize ? fit(naturalSize, maxWidth, maxHeight) : SQUARE;
  // iPhones decode an image only once, for its first size.
  const imageSize = isOnlyOneFile && !naturalSize ? { width: maxWidth, height: maxHeight } : size;

  const finishLoading = (event: ImageLoadEvent) => {
    setLoadedUri(shownUri);
    if (!isOnlyOneFile || naturalSize) return;
    measureLoadedImage(event, uri, loadedSize => {
      if (!loadedSize.width || !loadedSize.height) return;
      naturalSizes.set(fileId, loadedSize);
      setNaturalSize(loadedSize);
    });
  };

  const openGallery = () =>
    NavigationService.navigate('FullScreenImage', {
      attachments: attachments.map(({ id, tempId, fullSizeUrl = '' }) => ({ id, tempId, fullSizeUrl })),
      initialIndex: attachments.indexOf(image),
    });

  return (
    <MessageTouchable
      accessibilityLabel={i18n.t('attached_document')}
      onPress={openGallery}
      style={[styles.frame, size, !isOnlyOneFile && styles.oneOfMany]}
    >
      {Boolean(uri) && !hasFailed && (
        <>
          <Image
            {...sourceProps}
            key={isOnlyOneFile ? maxWidth : SIDE}
            // Not `onLoadStart`: for a cached image, iPhones report it after `onLoad`.
            onLoad={finishLoading}
            style={imageSize}
          />
          {loadedUri !== shownUri && (
            <View style={styles.loading}>
              <Loader color={colors.white} />
            </View>
          )}
        </>
      )}
    </MessageTouchable>
  );
});

const styles = StyleSheet.create({
  frame: { borderRadius: metrics.BORDER_RADIUS, overflow: 'hidden', backgroundColor: colors.polarGrey },
  oneOfMany: { marginEnd: metrics.GRIDx1 },
  loading: { ...StyleSheet.absoluteFill, backgroundColor: systemColors.loadingTransparentBackground },
});
