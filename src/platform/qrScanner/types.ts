import type { StyleProp, ViewStyle } from 'react-native';

export interface QrScannerProps {
  /** Called repeatedly while a QR code is in view. */
  onRead: (text: string) => void;
  style?: StyleProp<ViewStyle>;
}
