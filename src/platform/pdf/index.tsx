import DevicePdf from 'react-native-pdf';

import type { PdfProps } from './types';

const FIT_WIDTH = 0;

export function Pdf({ uri, onError, ...props }: PdfProps) {
  return (
    <DevicePdf
      source={{ uri }}
      fitPolicy={FIT_WIDTH}
      trustAllCerts={false}
      onError={({ message }) => onError(message ?? '')}
      {...props}
    />
  );
}
