import { use } from 'react';

import { LinkService } from '#/core/services/LinkService';
import { FloatingButtonRoom } from '#/kit/buttons/FloatingButtonRoom';
import { Loader } from '#/kit/feedback/Loader';
import type { WebViewProps } from '#/platform/webView/types';

import { AppWebView } from './AppWebView';
import { PageProcessEnd } from './PageProcessEnd';

const ANY_ORIGIN = ['*'];

/** The web page of a step. Whatever would replace it, such as a new window, opens outside the app. */
export function CoursePage({ onShouldStartLoadWithRequest, ...props }: WebViewProps) {
  const handleProcessEnd = use(PageProcessEnd);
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
        onProcessEnd={handleProcessEnd}
        onShouldStartLoadWithRequest={request =>
          LinkService.mayLoadInPage(request.url) && (onShouldStartLoadWithRequest?.(request) ?? true)
        }
        // Without it, iOS loads new windows in place of the page.
        onOpenWindow={({ nativeEvent: { targetUrl } }) =>
          LinkService.isWebUrl(targetUrl)
            ? LinkService.openUrl(targetUrl)
            : LinkService.mayLoadInPage(targetUrl)
        }
        {...props}
      />
    </FloatingButtonRoom>
  );
}
