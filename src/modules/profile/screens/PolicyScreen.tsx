/*
 * Shows the privacy policy from the app's configuration, in the PDF viewer or as a document page
 * depending on its address, or an error if no link is set.
 */
import { StyleSheet, View } from 'react-native';

import { appCustomization } from '#/core/config/appCustomization';
import { i18n } from '#/core/i18n/i18n';
import { PdfViewer } from '#/kit/media/PdfViewer';
import { useBottomInset } from '#/kit/theme/useBottomInset';

import { DocumentPage, PageError } from '../components/DocumentPage';

/**
 * Tests the path alone, so case and a query don't matter: a path of `/Policy.PDF` followed by
 * `?v=2` gives true. Text that `URL` can't parse counts as no PDF.
 */
export const isPdfUrl = (url: string) => {
  try {
    return new URL(url).pathname.toLowerCase().endsWith('pdf');
  } catch {
    return false;
  }
};

export function PolicyScreen() {
  const bottomInset = useBottomInset();
  const url = appCustomization.modules.settings.privacyPolicyLink;
  if (!url) return <PageError />;
  return (
    <View style={[styles.screen, { paddingBottom: bottomInset }]}>
      {isPdfUrl(url) ? (
        <PdfViewer uri={url} />
      ) : (
        <DocumentPage url={url} accessibilityLabel={i18n.t('privacy_policy')} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
