import { use, useState } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { LinkService } from '#/core/services/LinkService';
import { FloatingButtonRoom } from '#/kit/buttons/FloatingButtonRoom';
import { Loader } from '#/kit/feedback/Loader';
import { AppWebView } from '#/kit/web/AppWebView';
import { PageProcessEnd } from '#/kit/web/PageProcessEnd';
import type { WebViewProps } from '#/platform/webView/types';

import { StepError } from '../components/StepError';

const ANY_ORIGIN = ['*'];

/** A web view set up for learning content. A load error replaces it with the error view. */
export function StepWebView({ onShouldStartLoadWithRequest, ...props }: WebViewProps) {
  const [hasFailed, setHasFailed] = useState(false);
  const handleProcessEnd = use(PageProcessEnd);
  if (hasFailed) return <StepError />;
  return (
    <FloatingButtonRoom>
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
        onProcessEnd={handleProcessEnd}
        onShouldStartLoadWithRequest={request =>
          LinkService.mayLoadInPage(request.url) && (onShouldStartLoadWithRequest?.(request) ?? true)
        }
        containerStyle={styles.container}
        {...props}
      />
    </FloatingButtonRoom>
  );
}

const styles = StyleSheet.create({ container: { overflow: 'hidden', backgroundColor: colors.white } });
