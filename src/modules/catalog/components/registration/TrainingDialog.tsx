import type { ComponentProps } from 'react';

import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { PopupDialog } from '#/kit/dialogs/PopupDialog';
import { device } from '#/platform/device';

import type { SetDialogShown } from '../../types';

export interface TrainingDialogProps {
  trainingId: number;
  show: boolean;
  setShow: SetDialogShown;
}

/** A dialog over the training page. */
export function TrainingDialog({
  setShow,
  ...props
}: ComponentProps<typeof PopupDialog> & { setShow: SetDialogShown }) {
  const isConnected = useAppSelector(isConnectedSelector);
  const hide = () => setShow(false);
  return (
    <PopupDialog
      useDynamicHeight={device.isTablet}
      {...props}
      isConnected={isConnected}
      onDismiss={hide}
      onDismissed={hide}
    />
  );
}
