import { type ReactNode, useState } from 'react';
import { Keyboard } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { PopupDialog } from '#/kit/dialogs/PopupDialog';
import { useKeyboardRoom } from '#/kit/dialogs/useKeyboardRoom';

interface FiltersDraft<Filters> {
  draft: Filters;
  /** The change handler of one filter. */
  set: <Name extends keyof Filters>(name: Name) => (value: Filters[Name]) => void;
  setDraft: (filters: Filters) => void;
}

interface FiltersDialogProps<Filters> {
  show: boolean;
  /** The applied filters, which the draft starts from each time the dialog opens. */
  filters: Filters;
  onApply: (filters: Filters) => void;
  /** Must hide the dialog. Called before `onApply`, and possibly again once the dialog has faded out. */
  onClose: () => void;
  contentPadding?: number;
  children: (draft: FiltersDraft<Filters>) => ReactNode;
}

/** Edits a draft of the filters. Only "apply" hands it over; closing the dialog discards it. */
export function FiltersDialog<Filters extends object>({
  show,
  filters,
  onApply,
  onClose,
  contentPadding,
  children,
}: FiltersDialogProps<Filters>) {
  const isConnected = useAppSelector(isConnectedSelector);
  const keyboardRoom = useKeyboardRoom();
  const [draft, setDraft] = useState(filters);
  const [wasShown, setWasShown] = useState(show);
  if (show !== wasShown) {
    setWasShown(show);
    if (show) setDraft(filters);
  }

  const set: FiltersDraft<Filters>['set'] = name => value =>
    setDraft(current => ({ ...current, [name]: value }));
  const close = () => {
    Keyboard.dismiss();
    onClose();
  };
  const apply = () => {
    close();
    onApply(draft);
  };

  return (
    <PopupDialog
      {...keyboardRoom}
      show={show}
      title={i18n.t('filters')}
      isConnected={isConnected}
      dialogContentPadding={contentPadding}
      onDismiss={close}
      onDismissed={close}
      FooterComponent={<Button text={i18n.t('apply')} onPress={apply} />}
    >
      {children({ draft, set, setDraft })}
    </PopupDialog>
  );
}
