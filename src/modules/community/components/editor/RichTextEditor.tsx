import { type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { ListFrame } from '#/kit/lists/ListFrame';
import { useFontUrls } from '#/kit/theme/fonts';
import { metrics } from '#/kit/theme/metrics';
import { AppWebView } from '#/kit/web/AppWebView';
import { loadEditorPage } from '#/platform/editorPage';
import type { WebViewHandle } from '#/platform/webView/types';

import { getEditorLanguage } from './editorLanguage';

export interface RichTextEditorHandle {
  blur: () => void;
}

interface RichTextEditorProps {
  ref?: Ref<RichTextEditorHandle>;
  /** The HTML that the page shows whenever it loads. */
  defaultValue: string;
  onChangeText: (html: string) => void;
}

type PageMessage = { type?: unknown; obj?: { text?: unknown } | null } | null;

const TOOLBAR = ['bold', 'italic', 'strikeThrough', 'textColor', 'emoticons', 'formatOL', 'formatUL'];

function parse(data: string): PageMessage {
  try {
    return JSON.parse(data);
  } catch {
    return null;
  }
}

function useEditorPage() {
  const [source, setSource] = useState<{ html: string }>();
  const [isError, setIsError] = useState(false);
  const load = useCallback(() => {
    loadEditorPage().then(
      html => setSource({ html }),
      () => setIsError(true),
    );
  }, []);
  useEffect(load, [load]);

  const retry = () => {
    setIsError(false);
    load();
  };
  return { source, isError, retry };
}

export function RichTextEditor({ ref, defaultValue, onChangeText }: RichTextEditorProps) {
  const { source, isError, retry } = useEditorPage();
  const fontUrls = useFontUrls();
  const webView = useRef<WebViewHandle>(null);
  const isActive = useRef(false);

  const send = (type: 'INIT' | 'BLUR', payload: object) =>
    webView.current?.injectJavaScript(
      `try { triggerEvent('${type}', ${JSON.stringify(payload)}); } catch (e) {} true;`,
    );

  useImperativeHandle(ref, () => ({
    blur() {
      if (isActive.current) send('BLUR', {});
    },
  }));

  const start = () => {
    const language = getEditorLanguage(i18n.locale);
    const options = { language, placeholderText: i18n.t('type_something'), toolbarButtons: TOOLBAR };
    send('INIT', { options, defaultValue, fontUrls });
  };

  const receive = (data: string) => {
    const { type, obj } = parse(data) ?? {};
    if (!obj) return;
    if (type === 'FOCUS' || type === 'BLUR') isActive.current = type === 'FOCUS';
    if (type === 'TEXT_CHANGE' && typeof obj.text === 'string') onChangeText(obj.text);
  };

  return (
    // The screen blurs the editor on every touch that reaches it.
    <View style={styles.box} onTouchStart={event => event.stopPropagation()}>
      <ListFrame isLoading={!source && !isError} isError={isError} onRetry={retry}>
        <AppWebView
          ref={webView}
          source={source}
          accessibilityLabel={i18n.t('edit_message')}
          originWhitelist={['*']}
          bounces={false}
          scrollEnabled={false}
          hideKeyboardAccessoryView
          // The app's own texts ignore the system's font size too.
          textZoom={100}
          mediaCapturePermissionGrantType="deny"
          onLoad={start}
          onMessage={({ nativeEvent }) => receive(nativeEvent.data)}
        />
      </ListFrame>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flex: 1,
    borderWidth: 1,
    borderColor: colors.catskillWhite,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
});
