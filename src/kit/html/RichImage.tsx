/*
 * Shows one image of a rich text, pressable if it gets a press handler. Its size comes from the
 * authored width and height; if one of them is missing, the proportions are those of the loaded
 * image. Until these are known, a box of provisional height takes its place. Loading stores the
 * measured size in state, and the render that follows computes the final layout from it. An image
 * that can't be shown gives way to its alternative text.
 */
import { useState } from 'react';
import { Image, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isImageFileUrl, TYPE_IMAGE } from '#/core/media/fileUtils';
import { fileUriSelector } from '#/core/media/mediaSelectors';
import { useAppSelector } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { hasUri } from '#/kit/images/imageSources';
import { measureLoadedImage, type Size } from '#/kit/images/measureLoadedImage';
import { useImageLoading } from '#/kit/images/useImageSource';
import { ThemedText } from '#/kit/text/ThemedText';

import { getCssSize } from './cssStyles';
import { type RichTextElement, getClasses } from './richTextTree';

interface RichImageProps {
  element: RichTextElement;
  maxWidth: number;
  isRTL: boolean;
  style: ViewStyle;
  onPress?: () => void;
  onLongPress?: () => void;
}

const UNKNOWN_HEIGHT = 100;

function getPlace(element: RichTextElement, isRTL: boolean): ViewStyle['alignSelf'] {
  const classes = getClasses(element);
  if (classes.includes('fr-fil')) return isRTL ? 'flex-end' : 'flex-start';
  if (classes.includes('fr-fir')) return isRTL ? 'flex-start' : 'flex-end';
  return classes.includes('fr-dib') ? 'center' : 'flex-start';
}

/** Without a scheme, Android shows nothing and reports no error. */
const HAS_SCHEME = /^[a-z][a-z\d+.-]*:/i;

/** The copy that was downloaded with a step, or else the URL. */
const useStoredImage = (src: string) => {
  // The hook runs for each address, because hooks can't be conditional. The choice is made inside
  // the selector instead.
  const mayBeStored = isImageFileUrl(src);
  return useAppSelector(state => (mayBeStored ? fileUriSelector(state, TYPE_IMAGE, 'step', src) : src));
};

/** An image at its authored or natural size, limited to the text's width. */
export function RichImage({ element, maxWidth, isRTL, style, onPress, onLongPress }: RichImageProps) {
  const { src = '', alt } = element.attribs;
  const { sourceProps, hasFailed } = useImageLoading({ uri: useStoredImage(src) });
  const [loaded, setLoaded] = useState<Size & { src: string }>();
  // The measured size is kept with its address, so a size left from an earlier image is ignored
  // after the address changes.
  const natural = loaded?.src === src ? loaded : undefined;
  const declaredWidth = getCssSize(element.attribs, 'width', maxWidth);
  // Without a base for percentages, a height such as "50%" counts as undeclared.
  const declaredHeight = getCssSize(element.attribs, 'height');

  // A declared 0 is falsy, so the division below never gets a zero height from the author.
  const hasDeclaredSize = declaredWidth && declaredHeight;
  const ratio = hasDeclaredSize ? declaredWidth / declaredHeight : natural && natural.width / natural.height;
  // With only a height of 50 declared and a natural size of 200 x 100, the ratio is 2 and the
  // width 100. A declared 600 x 300 in a text 300 wide becomes 300 x 150, because the ratio is
  // kept when the width is limited.
  const ownWidth = declaredWidth ?? (declaredHeight && ratio ? declaredHeight * ratio : natural?.width);
  const size = ratio
    ? { width: Math.min(ownWidth ?? maxWidth, maxWidth), aspectRatio: ratio }
    : { width: maxWidth, height: UNKNOWN_HEIGHT };

  // This return must stay below the hooks, which have to run in the same order on each render.
  if (hasFailed || !HAS_SCHEME.test(src)) {
    return alt ? <ThemedText color={colors.ravenGrey}>{alt}</ThemedText> : null;
  }

  const { source } = sourceProps;
  const displayUri = (hasUri(source) && source.uri) || src;
  const image = (
    <Image
      {...sourceProps}
      // Android would decode a stored file for its first layout size.
      resizeMethod="scale"
      // iPhones decode an image only once, for its first size.
      key={maxWidth}
      accessible={Boolean(alt) && !onPress}
      accessibilityLabel={alt}
      resizeMode="contain"
      onLoad={event => measureLoadedImage(event, displayUri, loadedSize => setLoaded({ src, ...loadedSize }))}
      style={[{ maxWidth: '100%', alignSelf: getPlace(element, isRTL) }, size]}
    />
  );
  return (
    <View style={style}>
      {onPress ? (
        <Touchable accessibilityLabel={alt || i18n.t('see_more')} onPress={onPress} onLongPress={onLongPress}>
          {image}
        </Touchable>
      ) : (
        image
      )}
    </View>
  );
}
