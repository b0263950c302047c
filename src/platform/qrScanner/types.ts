import type { StyleProp, ViewStyle } from 'react-native';

export interface QrScannerProps {
  /** Called with the text of a QR code, again and again as long as it is in view. */
  onRead: (text: string) => void;
  style?: StyleProp<ViewStyle>;
}
