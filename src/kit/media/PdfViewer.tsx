import { memo, useState } from 'react';
import { StyleSheet } from 'react-native';

import { LinkService } from '#/core/services/LinkService';
import { FloatingButtonRoom } from '#/kit/buttons/FloatingButtonRoom';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import { openLink } from '#/kit/html/links';
import { Pdf } from '#/platform/pdf';

import { getMediaErrorText } from './mediaErrors';

interface PdfViewerProps {
  uri: string;
  /** Replaces the error text. */
  onError?: () => void;
}

function BasePdfViewer({ uri, onError }: PdfViewerProps) {
  const [error, setError] = useState<string>();

  if (error !== undefined) return <EmptyContent text={getMediaErrorText(error)} iconName="document" />;
  return (
    <FloatingButtonRoom>
      <Pdf
        key={uri}
        uri={LinkService.secureUrl(uri)}
        renderActivityIndicator={() => <Loader />}
        onError={onError ?? setError}
        onPressLink={openLink}
        style={styles.pdf}
      />
    </FloatingButtonRoom>
  );
}

export const PdfViewer = memo(BasePdfViewer);

const styles = StyleSheet.create({ pdf: { flex: 1, width: '100%' } });
