import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { downloadOriginalDocument } from '#/core/documents/documentActions';
import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch, useGeneratedSelector } from '#/core/store/hooks';
import { IconButton } from '#/kit/buttons/IconButton';
import { FadeIn } from '#/kit/feedback/FadeIn';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { metrics } from '#/kit/theme/metrics';
import { isDocumentDownloadingGenerator, setDocumentDownloadState } from '#/modules/learning';

interface StepHeaderRightProps {
  stepId: number;
  timer?: ReactNode;
  /** Shows the download button. */
  documentId?: string;
  /** Shows the full-screen button. */
  onEnterFullscreen?: () => void;
}

const ICON_SIZE = 18;

function StepDownloadOriginalButton({ stepId, documentId }: { stepId: number; documentId: string }) {
  const dispatch = useAppDispatch();
  const isDownloading = useGeneratedSelector(isDocumentDownloadingGenerator, { stepId });

  // The mark is persisted, so it outlives a download that was cut short.
  useEffect(() => {
    dispatch(setDocumentDownloadState(stepId, false));
  }, [dispatch, stepId]);

  return (
    <FadeIn style={styles.download}>
      {isDownloading ? (
        <ThemedSpinner size="small" />
      ) : (
        <IconButton
          name="download"
          size={ICON_SIZE}
          color={colors.baliHaiGrey}
          accessibilityLabel={i18n.t('download')}
          onPress={() => dispatch(downloadOriginalDocument(documentId, stepId))}
        />
      )}
    </FadeIn>
  );
}

export function StepHeaderRight({ stepId, timer, documentId, onEnterFullscreen }: StepHeaderRightProps) {
  return (
    <View style={styles.row}>
      {timer}
      {documentId !== undefined && <StepDownloadOriginalButton stepId={stepId} documentId={documentId} />}
      {onEnterFullscreen && (
        <IconButton
          name="fullscreen"
          size={ICON_SIZE}
          color={colors.baliHaiGrey}
          accessibilityLabel={i18n.t('see_more')}
          aria-expanded={false}
          onPress={onEnterFullscreen}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, marginEnd: metrics.GRIDx3 },
  // Keeps the two buttons' touch areas apart.
  download: { marginEnd: metrics.GRIDx3 },
});
