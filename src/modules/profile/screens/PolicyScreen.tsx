import { StyleSheet, View } from 'react-native';

import { appCustomization } from '#/core/config/appCustomization';
import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { PdfViewer } from '#/kit/media/PdfViewer';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';

import { DocumentPage, PageError } from '../components/DocumentPage';

export const isPdfUrl = (url: string) => {
  try {
    return new URL(url).pathname.toLowerCase().endsWith('pdf');
  } catch {
    return false;
  }
};

export function PolicyScreen() {
  const isConnected = useAppSelector(isConnectedSelector);
  const url = appCustomization.modules.settings.privacyPolicyLink;
  if (!url) return <PageError />;
  return (
    <View style={[styles.screen, isConnected && { paddingBottom: getBottomSpace() }]}>
      {isPdfUrl(url) ? (
        <PdfViewer uri={url} />
      ) : (
        <DocumentPage url={url} accessibilityLabel={i18n.t('privacy_policy')} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
