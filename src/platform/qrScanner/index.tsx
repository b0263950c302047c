import { CameraView } from 'expo-camera';

import type { QrScannerProps } from './types';

/** A back camera preview that scans for QR codes. Camera permission must already be granted. */
export const QrScanner = ({ onRead, style }: QrScannerProps) => (
  <CameraView
    facing="back"
    barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
    onBarcodeScanned={({ data }) => onRead(data)}
    style={style}
  />
);
