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

/** Gets the open alerts, oldest first, whenever they change. */
export type AlertHost = (open: readonly AlertContent[]) => void;

export interface Alerts {
  show(alert: AlertContent): void;
  /** Has no effect on a device, where only the user can close an alert. */
  close(alert: AlertContent): void;
  /** Registers the component that renders alerts in the browser; null unregisters it. */
  setHost(host: AlertHost | null): void;
}
