import { PdfViewer } from '#/kit/media/PdfViewer';

import { Loaded } from '../components/Loaded';
import { DATA_TYPE_HTML, DATA_TYPE_PDF, linkPreviewService } from './linkPreviewService';
import { StepWebView } from './StepWebView';

export const LinkPreviewView = ({ url, title }: { url: string; title: string }) => (
  <Loaded load={() => linkPreviewService.getEmbedUrlData(url)}>
    {({ dataType, dataValue }) =>
      dataType === DATA_TYPE_PDF ? (
        <PdfViewer uri={dataValue} />
      ) : (
        <StepWebView
          source={dataType === DATA_TYPE_HTML ? { html: dataValue } : { uri: dataValue }}
          accessibilityLabel={title}
        />
      )
    }
  </Loaded>
);
