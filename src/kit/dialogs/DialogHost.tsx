import { useEffect, useState } from 'react';

import { alerts } from '#/platform/alerts';
import type { AlertButton, AlertContent } from '#/platform/alerts/types';

import { AlertDialog } from './AlertDialog';

/** Shows queued alerts on platforms without native ones. */
export function DialogHost() {
  const [[alert], setOpen] = useState<readonly AlertContent[]>([]);

  useEffect(() => {
    alerts.setHost(setOpen);
    return () => alerts.setHost(null);
  }, []);

  if (!alert) return null;

  const close = (pressed?: AlertButton) => {
    alerts.close(alert);
    pressed?.onPress?.();
  };
  return <AlertDialog alert={alert} onClose={close} />;
}
