import type { AlertContent, AlertHost, Alerts } from './types';

let host: AlertHost | null = null;
let open: readonly AlertContent[] = [];

const update = (next: typeof open) => {
  open = next;
  host?.(open);
};

export const alerts: Alerts = {
  show: alert => update([...open, alert]),
  close: alert => update(open.filter(other => other !== alert)),
  setHost(nextHost) {
    host = nextHost;
    host?.(open);
  },
};
