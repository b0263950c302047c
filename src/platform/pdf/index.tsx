import { useState } from 'react';
import DevicePdf from 'react-native-pdf';

import type { PdfProps } from './types';

const FIT_WIDTH = 0;

let openings = 0;

/** A PDF that is closed while it loads goes on downloading, so the next ones need files of their own. */
const getFileName = () => `opened-${openings++ % 4}.pdf`;

export function Pdf({ uri, onError, ...props }: PdfProps) {
  const [cacheFileName] = useState(getFileName);
  return (
    <DevicePdf
      source={{ uri, cacheFileName }}
      // Unless it is set, React Native turns it off on iOS.
      enableDoubleTapZoom
      fitPolicy={FIT_WIDTH}
      trustAllCerts={false}
      onError={({ message }) => onError(message ?? '')}
      {...props}
    />
  );
}
