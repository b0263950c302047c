import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';

import { LinkService } from '#/core/services/LinkService';
import { commonStyles } from '#/kit/theme/commonStyles';
import type { WebViewHandle, WebViewProps, WebViewRequest } from '#/platform/webView/types';

import { AppWebView } from './AppWebView';
import { withHeightScript } from './heightScript';

type AutoHeightWebViewHandle = Pick<WebViewHandle, 'stopLoading' | 'reload'>;

interface AutoHeightWebViewProps extends Omit<WebViewProps, 'source' | 'ref'> {
  ref?: Ref<AutoHeightWebViewHandle>;
  source: { html: string };
  width?: number;
  /** Used until the page reports its height. */
  defaultHeight?: number;
  autoHeight?: boolean;
}

/** A taller page scrolls inside its view. */
const MAX_HEIGHT = 10_000;

function shouldLoad({ url, isTopFrame = true }: WebViewRequest) {
  if (!isTopFrame || !LinkService.isWebUrl(url)) return true;
  LinkService.openUrl(url);
  return false;
}

/** A non-scrolling web view sized to its content. Links open outside the app. */
export function AutoHeightWebView({
  ref,
  source,
  width,
  defaultHeight,
  autoHeight = true,
  style,
  ...props
}: AutoHeightWebViewProps) {
  const view = useRef<WebViewHandle>(null);
  const window = useWindowDimensions();
  const [height, setHeight] = useState(defaultHeight);
  const isTooTall = autoHeight && height !== undefined && height > MAX_HEIGHT;
  const ownHeight = isTooTall ? MAX_HEIGHT : height;

  useImperativeHandle(
    ref,
    () => ({
      stopLoading: () => view.current?.stopLoading(),
      reload: () => view.current?.reload(),
    }),
    [],
  );

  const readHeight = (message: string) => {
    const reported = Number.parseInt(message, 10);
    if (!Number.isNaN(reported)) setHeight(reported);
  };

  return (
    <AppWebView
      scrollEnabled={isTooTall}
      nestedScrollEnabled={isTooTall}
      javaScriptEnabled
      // The app's own texts ignore the system's font size too.
      textZoom={100}
      automaticallyAdjustContentInsets
      showsHorizontalScrollIndicator={false}
      showsVerticalScrollIndicator={false}
      onMessage={({ nativeEvent }) => readHeight(nativeEvent.data)}
      containerStyle={commonStyles.ownSize}
      {...props}
      ref={view}
      source={{ html: withHeightScript(source.html) }}
      style={[
        commonStyles.ownSize,
        { width: width ?? window.width },
        style,
        { height: autoHeight ? ownHeight : defaultHeight },
      ]}
      onShouldStartLoadWithRequest={shouldLoad}
    />
  );
}
