export type AlertButton = {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
};

export type AlertContent = {
  title: string;
  message?: string;
  buttons: AlertButton[];
  /** Closes on a press beside it. */
  cancelable?: boolean;
};

export type AlertHost = (alert: AlertContent) => void;

export interface Alerts {
  show(alert: AlertContent): void;
  /** Who draws the alerts where the system has none of its own (the browser); null takes it back. */
  setHost(host: AlertHost | null): void;
}
