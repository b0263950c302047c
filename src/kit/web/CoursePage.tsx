import { useIsFocused } from '@react-navigation/native';
import { type PropsWithChildren, use, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { LinkService } from '#/core/services/LinkService';
import { FloatingButtonRoom } from '#/kit/buttons/FloatingButtonRoom';
import { Loader } from '#/kit/feedback/Loader';
import { appState } from '#/platform/appState';
import { keepAwake } from '#/platform/keepAwake';
import type { WebViewProps } from '#/platform/webView/types';

import { AppWebView } from './AppWebView';
import { PageProcessEnd } from './PageProcessEnd';

const ANY_ORIGIN = ['*'];
const LOCK_DELAY = 10 * 60_000;

/** A locked phone stops a page's narration, but one that was put aside still has to lock. */
function StayAwake({ children }: PropsWithChildren) {
  const isFocused = useIsFocused();
  const [touches, setTouches] = useState(0);
  const countTouch = () => setTouches(count => count + 1);

  // Unlocking the phone counts as a touch: on Android, the narration then resumes by itself.
  useEffect(() => appState.subscribe(state => state === 'active' && countTouch()), []);

  useEffect(() => {
    if (!isFocused) return;
    const release = keepAwake();
    const timer = setTimeout(release, LOCK_DELAY);
    return () => {
      clearTimeout(timer);
      release();
    };
  }, [isFocused, touches]);

  return (
    <View style={styles.page} onTouchStart={countTouch}>
      {children}
    </View>
  );
}

/** The web page of a step. Whatever would replace it, such as a new window, opens outside the app. */
export function CoursePage({ onShouldStartLoadWithRequest, ...props }: WebViewProps) {
  const handleProcessEnd = use(PageProcessEnd);
  return (
    <StayAwake>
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
          onProcessEnd={handleProcessEnd}
          onShouldStartLoadWithRequest={request => {
            if (LinkService.mayLoadInPage(request.url))
              return onShouldStartLoadWithRequest?.(request) ?? true;
            LinkService.openFromPage(request.url);
            return false;
          }}
          // Without it, iOS loads new windows in place of the page.
          onOpenWindow={({ nativeEvent }) => LinkService.openFromPage(nativeEvent.targetUrl)}
          {...props}
        />
      </FloatingButtonRoom>
    </StayAwake>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
