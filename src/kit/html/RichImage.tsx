import { useEffect, useState } from 'react';
import { Image, View, type ViewStyle } from 'react-native';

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
}

const UNKNOWN_HEIGHT = 100;

function getPlace(element: RichTextElement, isRTL: boolean): ViewStyle['alignSelf'] {
  const classes = getClasses(element);
  if (classes.includes('fr-fil')) return isRTL ? 'flex-end' : 'flex-start';
  if (classes.includes('fr-fir')) return isRTL ? 'flex-start' : 'flex-end';
  return classes.includes('fr-dib') ? 'center' : 'flex-start';
}

type Natural = { uri: string; width: number; height: number; hasFailed?: boolean };

function useNaturalSize(uri: string) {
  const [natural, setNatural] = useState<Natural>();

  useEffect(() => {
    let isCurrent = true;
    Image.getSize(
      uri,
      (width, height) => isCurrent && setNatural({ uri, width, height }),
      () => isCurrent && setNatural({ uri, width: 0, height: 0, hasFailed: true }),
    );
    return () => {
      isCurrent = false;
    };
  }, [uri]);

  return natural?.uri === uri ? natural : undefined;
}

/** An image at its authored or natural size, limited to the text's width. */
export function RichImage({ element, maxWidth, isRTL, style, onPress }: RichImageProps) {
  const { src = '', alt } = element.attribs;
  const natural = useNaturalSize(src);
  const declaredWidth = getCssSize(element.attribs, 'width', maxWidth);
  const declaredHeight = getCssSize(element.attribs, 'height');

  const hasDeclaredSize = declaredWidth && declaredHeight;
  const ratio = hasDeclaredSize ? declaredWidth / declaredHeight : natural && natural.width / natural.height;
  const ownWidth = declaredWidth ?? (declaredHeight && ratio ? declaredHeight * ratio : natural?.width);
  const size = ratio
    ? { width: Math.min(ownWidth ?? maxWidth, maxWidth), aspectRatio: ratio }
    : { width: maxWidth, height: UNKNOWN_HEIGHT };

  if (natural?.hasFailed) return alt ? <ThemedText color={colors.ravenGrey}>{alt}</ThemedText> : null;

  const image = (
    <Image
      source={{ uri: src }}
      accessibilityLabel={alt}
      resizeMode="contain"
      style={[{ maxWidth: '100%', alignSelf: getPlace(element, isRTL) }, size]}
    />
  );
  return (
    <View style={style}>
      {onPress ? (
        <Touchable accessibilityLabel={alt || i18n.t('see_more')} onPress={onPress}>
          {image}
        </Touchable>
      ) : (
        image
      )}
    </View>
  );
}
