import { memo, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { colors, getColorByInitials } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon } from '#/kit/theme/Icon';

import { useImageSource } from './useImageSource';

const PRESSED_OPACITY = 0.7;

interface AvatarProps {
  /** The diameter. */
  width?: number;
  imageUrl?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  backgroundColor?: string;
}

interface InitialsProps {
  width: number;
  first: string;
  last: string;
}

const getFirstCharacter = (name?: string | null) => Array.from(name ?? '')[0] ?? '';

const getCircle = (width: number) => ({ width, height: width, borderRadius: width / 2 });

function AvatarPicture({ width, imageUrl }: { width: number; imageUrl: string }) {
  const imageProps = useImageSource({ uri: imageUrl });
  return <Image {...imageProps} style={[getCircle(width), styles.picture]} />;
}

/** White stays below 4.5:1 on these avatar colours. */
const ORANGES = ['#F57F17', '#FF6F00', '#E65100'];

function AvatarInitials({ width, first, last }: InitialsProps) {
  const [isPressed, setIsPressed] = useState(false);
  const release = () => setIsPressed(false);
  const look = { backgroundColor: getColorByInitials(first, last), opacity: isPressed ? PRESSED_OPACITY : 1 };
  const color = ORANGES.includes(look.backgroundColor) ? colors.black : colors.white;
  // Uses touch events, because a touchable would steal the press from the enclosing row.
  return (
    <View
      // The name is beside it. Screen readers skip photos, too.
      aria-hidden
      style={[styles.centred, getCircle(width), look]}
      onTouchStart={() => setIsPressed(true)}
      onTouchEnd={release}
      onTouchCancel={release}
    >
      <ThemedText weight="bold" color={color} useDefaultLineHeight style={{ fontSize: width * 0.4 }}>
        {first.toUpperCase() + last.toUpperCase()}
      </ThemedText>
    </View>
  );
}

/** A person's photo, falling back to initials and then to an icon. */
export const Avatar = memo(function Avatar({
  width = 75,
  imageUrl,
  firstName,
  lastName,
  backgroundColor = colors.heatherGrey,
}: AvatarProps) {
  if (imageUrl) return <AvatarPicture width={width} imageUrl={imageUrl} />;
  if (firstName || lastName) {
    const first = getFirstCharacter(firstName);
    return <AvatarInitials width={width} first={first} last={getFirstCharacter(lastName)} />;
  }
  return (
    <View style={[styles.centred, getCircle(width), { backgroundColor }]}>
      <Icon name="user" size={width * 0.55} color={colors.white} />
    </View>
  );
});

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  picture: { backgroundColor: colors.whisperWhite },
});
