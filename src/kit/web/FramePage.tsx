import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { frontUrlSelector } from '#/core/session/authenticationSelectors';
import { useAppSelector } from '#/core/store/hooks';
import { Loader } from '#/kit/feedback/Loader';
import type { WebViewProps } from '#/platform/webView/types';

import { AppWebView } from './AppWebView';

interface FramePageProps extends Omit<WebViewProps, 'source' | 'style' | 'onLoad'> {
  url: string;
}

/** A page of the web on the black ground of a frame. */
export function FramePage({ url, ...props }: FramePageProps) {
  const [hasLoaded, setHasLoaded] = useState(false);
  // Video platforms refuse a player that does not say on whose page it stands.
  const frontUrl = useAppSelector(frontUrlSelector);
  return (
    <AppWebView
      source={{ uri: url, headers: { Referer: frontUrl } }}
      // A page without a background of its own has dark text.
      style={[styles.page, hasLoaded && styles.loadedPage]}
      startInLoadingState
      renderLoading={() => <Loader cover color={colors.white} />}
      onLoad={() => setHasLoaded(true)}
      // Whoever writes a text chooses the page, and the application may use the camera already.
      mediaCapturePermissionGrantType="deny"
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'transparent' },
  loadedPage: { backgroundColor: colors.white },
});
