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
import { device } from '#/platform/device';
import type { WebViewHandle } from '#/platform/webView/types';

import { ScormSavingOverlay } from './ScormSavingOverlay';
import { getUnloadScript } from './unloadScript';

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
    if (isSaving) webView.current?.injectJavaScript(getUnloadScript(device.system === 'ios'));
  }, [isSaving]);

  return (
    <View style={styles.page}>
      <CoursePage
        ref={webView}
        source={{ uri: url }}
        accessibilityLabel={title}
        style={isSaving && styles.hidden}
        cacheEnabled={false}
        // Courses overflow with a larger system font.
        textZoom={100}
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
