export type AlertButton = {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
};

export type AlertContent = {
  title: string;
  message?: string;
  buttons: AlertButton[];
  /** Closes on a backdrop press. */
  cancelable?: boolean;
};

export type AlertHost = (alert: AlertContent) => void;

export interface Alerts {
  show(alert: AlertContent): void;
  /** Registers the component that renders alerts in the browser; null unregisters it. */
  setHost(host: AlertHost | null): void;
}
