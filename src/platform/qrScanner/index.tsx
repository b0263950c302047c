import { CameraView } from 'expo-camera';

import type { QrScannerProps } from './types';

/** The picture of the back camera, searched for QR codes. The camera must have been granted before. */
export const QrScanner = ({ onRead, style }: QrScannerProps) => (
  <CameraView
    facing="back"
    barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
    onBarcodeScanned={({ data }) => onRead(data)}
    style={style}
  />
);
