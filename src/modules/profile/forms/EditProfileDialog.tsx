import { useEffect } from 'react';

import { i18n } from '#/core/i18n/i18n';
import { fetchCustomUserInfo, startProfileEdit, updateUser } from '#/core/profile/profileActions';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { PopupDialog } from '#/kit/dialogs/PopupDialog';
import { useFormRows } from '#/kit/forms/useFormRows';
import { getNavBarHeight } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

import { ProfileFields } from './ProfileFields';
import { useOnlineDispatch } from './useOnlineDispatch';
import { useProfileForm } from './useProfileForm';

export function EditProfileDialog({ show, onClose }: { show: boolean; onClose: () => void }) {
  const dispatch = useAppDispatch();
  const dispatchOnline = useOnlineDispatch();
  const isConnected = useAppSelector(isConnectedSelector);
  const orientation = useScreenOrientation();
  const form = useProfileForm(show);
  const { scrollView, placeRow, showRow } = useFormRows();

  // A sign-in link can open the screen before the profile has arrived.
  const userId = useAppSelector(userIdSelector);
  useEffect(() => {
    if (userId !== null) dispatch(fetchCustomUserInfo());
  }, [dispatch, userId]);

  // The form sends every field, so it must not hold what was changed on the website since.
  useEffect(() => {
    if (show) dispatch(startProfileEdit());
  }, [dispatch, show]);

  // The button stays on screen while the dialog fades out, where a double tap would send the form twice.
  const canApply = show && form.isChanged;
  const apply = () => {
    const firstInvalid = form.validate();
    if (firstInvalid) {
      showRow(firstInvalid);
      return;
    }
    const { customValues, details, edits } = form;
    const filled = { ...customValues, ...details, email: details.email.trim() };
    if (dispatchOnline(updateUser(filled, edits))) onClose();
  };

  return (
    <PopupDialog
      show={show}
      title={i18n.t('profile')}
      isConnected={isConnected}
      withScrollView={false}
      dialogStyle={{ marginTop: getNavBarHeight(orientation) }}
      onDismiss={onClose}
      onDismissed={onClose}
      FooterComponent={<Button text={i18n.t('apply')} disabled={!canApply} onPress={apply} />}
    >
      <ProfileFields form={form} scrollViewRef={scrollView} onPlaceRow={placeRow} />
    </PopupDialog>
  );
}
