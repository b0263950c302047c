import { type ImageSourcePropType, StyleSheet } from 'react-native';

import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { metrics } from '#/kit/theme/metrics';

import { Entrance } from './Entrance';

interface AuthLogoProps {
  animateLogo?: boolean;
  logoSrc: ImageSourcePropType;
}

export function AuthLogo({ animateLogo = false, logoSrc }: AuthLogoProps) {
  const logo = (
    <ImageWithPlaceholder source={logoSrc} resizeMode="contain" fadeDuration={0} style={styles.logo} />
  );
  return animateLogo ? <Entrance>{logo}</Entrance> : logo;
}

const styles = StyleSheet.create({
  logo: { ...metrics.LOGIN_INPUT_WIDTH, height: 2 * metrics.GRIDx8, alignSelf: 'center' },
});
