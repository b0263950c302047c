import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface PdfProps {
  /** A URL or a file. */
  uri: string;
  renderActivityIndicator(): ReactElement;
  /** The reason may be empty. */
  onError(message: string): void;
  /** Never called in the browser. */
  onPressLink(url: string): void;
  style?: StyleProp<ViewStyle>;
}
