import { useState } from 'react';

import { LinkService } from '#/core/services/LinkService';
import { frontUrlSelector } from '#/core/session/authenticationSelectors';
import { useAppSelector, useGeneratedSelector } from '#/core/store/hooks';
import { PdfOrPage } from '#/kit/media/PdfOrPage';
import { iframeStepGenerator, type StepBodyProps } from '#/modules/learning';

import { StepError } from '../components/StepError';
import { StepWebView } from './StepWebView';

interface WebDocumentViewProps {
  url: string;
  title: string;
  /** Sent as the referer. */
  frontUrl?: string;
}

/** Keeps its first URL: a document's URL changes with every token refresh, which must not reload the page. */
export function WebDocumentView({ url, title, frontUrl }: WebDocumentViewProps) {
  const [source] = useState({
    uri: LinkService.completeUrl(url),
    ...(frontUrl && { headers: { referer: frontUrl } }),
  });
  if (!source.uri) return <StepError />;
  return (
    <PdfOrPage uri={source.uri}>
      <StepWebView source={source} accessibilityLabel={title} />
    </PdfOrPage>
  );
}

export function IframeStepBody({ stepId, stepTitle }: StepBodyProps) {
  const content = useGeneratedSelector(iframeStepGenerator, { stepId });
  const frontUrl = useAppSelector(frontUrlSelector);
  return content && <WebDocumentView url={content.url} title={stepTitle} frontUrl={frontUrl} />;
}
