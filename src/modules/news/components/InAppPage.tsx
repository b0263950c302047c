import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { LinkService } from '#/core/services/LinkService';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { PdfOrPage } from '#/kit/media/PdfOrPage';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import { useSideInset } from '#/kit/theme/useSideInset';
import { AppWebView } from '#/kit/web/AppWebView';
import type { WebViewProps } from '#/platform/webView/types';

interface InAppPageProps extends Pick<WebViewProps, 'renderLoading' | 'renderError'> {
  url?: string;
  title?: string;
}

export function PageFailure() {
  return (
    <View style={styles.failure}>
      <EmptyContent iconName="frown-o" text={i18n.t('something_went_wrong')} />
    </View>
  );
}

/** A web page whose URL was typed in by somebody else, so only http and https are loaded. */
export function InAppPage({ url, title, ...props }: InAppPageProps) {
  const margins = { marginHorizontal: useSideInset(), marginBottom: useBottomInset() };
  const uri = typeof url === 'string' ? LinkService.completeUrl(url) : '';
  if (!LinkService.isWebUrl(uri.toLowerCase())) return <PageFailure />;
  return (
    <View style={[styles.page, margins]}>
      <PdfOrPage uri={uri}>
        <AppWebView
          {...props}
          source={{ uri }}
          accessibilityLabel={title}
          startInLoadingState
          mediaCapturePermissionGrantType="deny"
          isSandboxed
        />
      </PdfOrPage>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  failure: { ...StyleSheet.absoluteFill, backgroundColor: colors.white },
});
