import { type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { colors } from '#/core/colors';
import { brandImages } from '#/images/images';
import { BackButton } from '#/kit/buttons/BackButton';
import { KeyboardAwareContainer } from '#/kit/forms/KeyboardAwareContainer';
import { useKeyboard } from '#/kit/forms/useKeyboard';
import { type FormattedCustomization, useCustomization } from '#/kit/theme/customization';
import { metrics, getNavBarHeight } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

import { getPageBackground } from '../pageBackground';

import { AuthHeader } from './AuthHeader';
import { AuthLogo } from './AuthLogo';
import { FadeScaleVisibility } from './FadeScaleVisibility';
import { PlaceholderImage } from './PlaceholderImage';
import { Veil } from './Veil';

interface AuthLayoutProps {
  showBackButton?: boolean;
  goBack?: () => void;
  animateLogo?: boolean;
  children: ReactNode;
}

// The page is centred for its longest form, so the logo stays in place from one step to the next.
const LOGO_AND_FORM_HEIGHT = device.isTablet ? 540 : 490;
const HEADER_TEXT_HEIGHT = device.isTablet ? 110 : 85;
const HEADER_BUTTON_HEIGHT = device.isTablet ? 90 : 65;

interface BackgroundProps {
  customization: FormattedCustomization;
  children: ReactNode;
}

function Background({ customization, children }: BackgroundProps) {
  const { color, imageUrl } = getPageBackground(customization);
  const [shownUrl, setShownUrl] = useState<string>();
  return (
    <PlaceholderImage
      source={imageUrl ? { uri: imageUrl } : undefined}
      width="100%"
      height="100%"
      resizeMode="cover"
      onLoad={() => setShownUrl(imageUrl)}
      style={[styles.page, { backgroundColor: color }]}
    >
      {imageUrl && <Veil key={imageUrl} color={color} isLifted={shownUrl === imageUrl} />}
      {children}
    </PlaceholderImage>
  );
}

/** The layout of all sign-in screens, with the company's branding once it is known. */
export function AuthLayout({ showBackButton = true, goBack, animateLogo, children }: AuthLayoutProps) {
  const customization = useCustomization();
  const orientation = useScreenOrientation();
  const { height } = useWindowDimensions();
  const { isKeyboardOpened, keyboardSpace } = useKeyboard({ movesLayout: true });
  const { logoUrl, customTitle, customMessage, loginButtonTitle } = customization;

  const statusBarHeight = metrics.getStatusBarHeight(orientation, true);
  const barHeight = getNavBarHeight(orientation);
  const headerHeight =
    (customTitle || customMessage ? HEADER_TEXT_HEIGHT : 0) + (loginButtonTitle ? HEADER_BUTTON_HEIGHT : 0);
  const freeHeight = height - (isKeyboardOpened ? keyboardSpace : 0) - LOGO_AND_FORM_HEIGHT - headerHeight;
  // On wide screens the back button is beside the column, so the content may start level with it.
  const minimumTop = device.isTablet || metrics.isLandscape(orientation) ? metrics.GRIDx2 : barHeight;
  const logoPosition = statusBarHeight + Math.max(minimumTop, freeHeight / 2);

  return (
    <Background customization={customization}>
      <FadeScaleVisibility
        visible={showBackButton}
        style={[styles.backButton, { top: statusBarHeight, height: barHeight }]}
      >
        <BackButton color={colors.baliHaiGrey} onPress={goBack} />
      </FadeScaleVisibility>
      <KeyboardAwareContainer
        scrollViewProps={{ keyboardShouldPersistTaps: 'handled', alwaysBounceVertical: false }}
        style={[styles.content, { paddingTop: logoPosition }]}
      >
        <AuthLogo animateLogo={animateLogo} logoSrc={logoUrl ? { uri: logoUrl } : brandImages.logo} />
        <AuthHeader />
        <View style={styles.body}>{children}</View>
      </KeyboardAwareContainer>
    </Background>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { flexGrow: 1 },
  body: { flexGrow: 1 },
  // First in focus order, and above the scrolling content.
  backButton: { position: 'absolute', start: 0, zIndex: 1, justifyContent: 'center' },
});
