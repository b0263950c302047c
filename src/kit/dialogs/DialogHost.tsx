import { useEffect, useState } from 'react';

import { alerts } from '#/platform/alerts';
import type { AlertButton, AlertContent } from '#/platform/alerts/types';

import { AlertDialog } from './AlertDialog';

/** Shows queued alerts on platforms without native ones. */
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
