import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { LinkService } from '#/core/services/LinkService';
import { BackButton } from '#/kit/buttons/BackButton';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import { Header } from '#/kit/headers/Header';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import { useSideInset } from '#/kit/theme/useSideInset';
import { AppWebView } from '#/kit/web/AppWebView';

const renderLoading = () => <Loader cover />;
const renderError = () => <EmptyContent iconName="frown-o" text={i18n.t('something_went_wrong')} />;

/** A training of an outside catalog, shown as its web page. */
export function ExternalTraining({ title, url }: { title: string; url: string | undefined }) {
  const margins = { marginHorizontal: useSideInset(), marginBottom: useBottomInset() };
  return (
    <>
      <Header title={title.toUpperCase()} headerLeft={<BackButton />} withStatusBarSpace={false} />
      <View style={[styles.page, margins]}>
        {url ? (
          <AppWebView
            source={{ uri: LinkService.completeUrl(url) }}
            accessibilityLabel={title}
            javaScriptEnabled
            startInLoadingState
            // Android would open new windows in the browser, which doesn't share the session.
            setSupportMultipleWindows={false}
            renderLoading={renderLoading}
            renderError={renderError}
          />
        ) : (
          renderError()
        )}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
});
