import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { Loader } from '#/kit/feedback/Loader';
import { AppWebView } from '#/kit/web/AppWebView';
import type { WebViewProps } from '#/platform/webView/types';

import { StepError } from '../components/StepError';

const ANY_ORIGIN = ['*'];

/** A web view set up for learning content. A load error replaces it with the error view. */
export function StepWebView(props: WebViewProps) {
  const [hasFailed, setHasFailed] = useState(false);
  if (hasFailed) return <StepError />;
  return (
    <AppWebView
      originWhitelist={ANY_ORIGIN}
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      sharedCookiesEnabled
      thirdPartyCookiesEnabled
      javaScriptEnabled
      startInLoadingState
      renderLoading={() => <Loader cover />}
      onError={() => setHasFailed(true)}
      containerStyle={styles.container}
      {...props}
    />
  );
}

const styles = StyleSheet.create({ container: { overflow: 'hidden', backgroundColor: colors.white } });
