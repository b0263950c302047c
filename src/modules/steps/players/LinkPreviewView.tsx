import { frontUrlSelector } from '#/core/session/authenticationSelectors';
import { useAppSelector } from '#/core/store/hooks';
import { PdfViewer } from '#/kit/media/PdfViewer';

import { Loaded } from '../components/Loaded';
import { DATA_TYPE_HTML, DATA_TYPE_PDF, linkPreviewService } from './linkPreviewService';
import { StepWebView } from './StepWebView';

export function LinkPreviewView({ url, title }: { url: string; title: string }) {
  const referer = useAppSelector(frontUrlSelector);
  return (
    <Loaded load={() => linkPreviewService.getEmbedUrlData(url)}>
      {({ dataType, dataValue }) =>
        dataType === DATA_TYPE_PDF ? (
          <PdfViewer uri={dataValue} />
        ) : (
          <StepWebView
            // Video platforms reject embeds without a referrer.
            source={
              dataType === DATA_TYPE_HTML ? { html: dataValue } : { uri: dataValue, headers: { referer } }
            }
            accessibilityLabel={title}
          />
        )
      }
    </Loaded>
  );
}
