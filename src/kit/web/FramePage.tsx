import { useState } from 'react';
import { StyleSheet } from 'react-native';

import colors from '#/core/colors';
import { Loader } from '#/kit/feedback/Loader';
import type { WebViewProps } from '#/platform/webView.types';

import { AppWebView } from './AppWebView';

interface FramePageProps extends Omit<WebViewProps, 'source' | 'style' | 'onLoad'> {
  url: string;
}

/** A page of the web on the black ground of a frame. */
export function FramePage({ url, ...props }: FramePageProps) {
  const [hasLoaded, setHasLoaded] = useState(false);
  return (
    <AppWebView
      source={{ uri: url }}
      // A page without a background of its own has dark text.
      style={[styles.page, hasLoaded && styles.loadedPage]}
      startInLoadingState
      renderLoading={() => <Loader cover color={colors.white} />}
      onLoad={() => setHasLoaded(true)}
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'transparent' },
  loadedPage: { backgroundColor: colors.white },
});
