import { type PropsWithChildren, useState } from 'react';

import { device } from '#/platform/device';

import { PdfViewer } from './PdfViewer';

const PDF_URL = /^https?:[^?#]+\.pdf(?:[?#]|$)/i;

/**
 * Shows a PDF, which Android's web views only download. If the URL leads to something else, such as a sign-in, the
 * children show it as a web page.
 */
export function PdfOrPage({ uri, children }: PropsWithChildren<{ uri: string }>) {
  const [pageUri, setPageUri] = useState<string>();
  if (device.system !== 'android' || pageUri === uri || !PDF_URL.test(uri)) return children;
  return <PdfViewer uri={uri} onError={() => setPageUri(uri)} />;
}
