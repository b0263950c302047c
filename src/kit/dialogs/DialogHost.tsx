import { useEffect, useState } from 'react';

import { alerts } from '#/platform/alerts';
import type { AlertButton, AlertContent } from '#/platform/alerts/types';

import { AlertDialog } from './AlertDialog';

/** Shows alerts, one after the other, where the system has no alerts of its own. */
export function DialogHost() {
  const [waiting, setWaiting] = useState<AlertContent[]>([]);

  useEffect(() => {
    alerts.setHost(alert => setWaiting(before => [...before, alert]));
    return () => alerts.setHost(null);
  }, []);

  const [alert] = waiting;
  if (!alert) return null;

  const close = (pressed?: AlertButton) => {
    setWaiting(before => before.filter(other => other !== alert));
    pressed?.onPress?.();
  };
  return <AlertDialog alert={alert} onClose={close} />;
}
