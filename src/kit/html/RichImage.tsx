import { useEffect, useState } from 'react';
import { Image, type ImageLoadEvent, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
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

type Natural = { uri: string; width: number; height: number };

function useNaturalSize(uri: string) {
  const [measured, setMeasured] = useState<Natural>();

  useEffect(() => {
    let isCurrent = true;
    Image.getSize(
      uri,
      (width, height) => isCurrent && setMeasured({ uri, width, height }),
      // Android can't measure a data URI before it is loaded.
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [uri]);

  const natural = measured?.uri === uri ? measured : undefined;
  const measureLoaded = ({ nativeEvent: { source } }: ImageLoadEvent) => {
    // The browser's event has no source.
    if (source && !natural) setMeasured({ uri, width: source.width, height: source.height });
  };
  return { natural, measureLoaded };
}

/** An image at its authored or natural size, limited to the text's width. */
export function RichImage({ element, maxWidth, isRTL, style, onPress, onLongPress }: RichImageProps) {
  const { src = '', alt } = element.attribs;
  const { natural, measureLoaded } = useNaturalSize(src);
  const [failedSrc, setFailedSrc] = useState<string>();
  const declaredWidth = getCssSize(element.attribs, 'width', maxWidth);
  const declaredHeight = getCssSize(element.attribs, 'height');

  const hasDeclaredSize = declaredWidth && declaredHeight;
  const ratio = hasDeclaredSize ? declaredWidth / declaredHeight : natural && natural.width / natural.height;
  const ownWidth = declaredWidth ?? (declaredHeight && ratio ? declaredHeight * ratio : natural?.width);
  const size = ratio
    ? { width: Math.min(ownWidth ?? maxWidth, maxWidth), aspectRatio: ratio }
    : { width: maxWidth, height: UNKNOWN_HEIGHT };

  if (failedSrc === src || !HAS_SCHEME.test(src)) {
    return alt ? <ThemedText color={colors.ravenGrey}>{alt}</ThemedText> : null;
  }

  const image = (
    <Image
      source={{ uri: src }}
      accessibilityLabel={alt}
      resizeMode="contain"
      onLoad={measureLoaded}
      onError={() => setFailedSrc(src)}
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
