import type { UnknownAction } from '@reduxjs/toolkit';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch } from '#/core/store/hooks';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import type { IconName } from '#/kit/theme/Icon';
import { CoursePage } from '#/kit/web/CoursePage';
import { inEveryFrame } from '#/platform/webView/pageScripts';
import type { WebViewHandle } from '#/platform/webView/types';

import { ScormSavingOverlay } from './ScormSavingOverlay';

/**
 * Some packages report their last values only when they are unloaded. Others ask whether to leave, and Android would
 * unload them only after the answer. The handlers that ask still run, because packages save in them too.
 */
const UNLOAD_PACKAGE = `${inEveryFrame(`function (view) {
  var prototype = view.BeforeUnloadEvent.prototype;
  prototype.preventDefault = function () {};
  Object.defineProperty(prototype, 'returnValue', { set: function () {} });
  var ask = view.onbeforeunload;
  if (ask) view.onbeforeunload = function (event) { ask.call(view, event); };
}`)}
try { $('iframe').attr('src', ''); } catch (error) {} true;`;

interface ScormPageProps {
  url: string;
  title: string;
  isSaving: boolean;
  savingDelay: number;
  errorIcon: IconName;
  injectedJavaScript?: string;
  readMessage: (text: string) => UnknownAction | undefined;
}

export function ScormLoader() {
  return (
    <View style={styles.page}>
      <Loader />
    </View>
  );
}

export function ScormError({ icon }: { icon: IconName }) {
  return (
    <View style={[StyleSheet.absoluteFill, styles.page]}>
      <EmptyContent iconName={icon} text={i18n.t('something_went_wrong')} />
    </View>
  );
}

/** The web view of both players, covered by the overlay while the progress is saved. */
export function ScormPage(props: ScormPageProps) {
  const { url, title, isSaving, savingDelay, errorIcon, injectedJavaScript, readMessage } = props;
  const dispatch = useAppDispatch();
  const webView = useRef<WebViewHandle>(null);

  useEffect(() => {
    if (isSaving) webView.current?.injectJavaScript(UNLOAD_PACKAGE);
  }, [isSaving]);

  return (
    <View style={styles.page}>
      <CoursePage
        ref={webView}
        source={{ uri: url }}
        accessibilityLabel={title}
        style={isSaving && styles.hidden}
        cacheEnabled={false}
        contentMode="mobile"
        renderError={() => <ScormError icon={errorIcon} />}
        injectedJavaScript={injectedJavaScript}
        onMessage={({ nativeEvent }) => {
          const action = readMessage(nativeEvent.data);
          if (action) dispatch(action);
        }}
      />
      {isSaving && <ScormSavingOverlay duration={savingDelay} />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  hidden: { opacity: 0 },
});
