import { useState } from 'react';

import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { getDialogMediaMaxWidth, PopupDialog } from '#/kit/dialogs/PopupDialog';
import { HTMLView } from '#/kit/html/HTMLView';
import { useScreenOrientation } from '#/kit/theme/orientation';

/** The dialog with a session's description, to be rendered last in a screen, and the function that opens it. */
export function useDescriptionDialog() {
  const isConnected = useAppSelector(isConnectedSelector);
  const orientation = useScreenOrientation();
  const [show, setShow] = useState(false);
  // Kept after closing, so that the text stays while the dialog fades out.
  const [html, setHtml] = useState('');
  const close = () => setShow(false);

  return {
    openDescription: (description: string) => {
      setHtml(description);
      setShow(true);
    },
    descriptionDialog: (
      <PopupDialog
        show={show}
        title={i18n.t('description')}
        isConnected={isConnected}
        useDynamicHeight
        onDismiss={close}
        onDismissed={close}
      >
        <HTMLView html={html} mediaMaxWidth={getDialogMediaMaxWidth(orientation)} />
      </PopupDialog>
    ),
  };
}
