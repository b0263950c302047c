import type { Ref } from 'react';

import { i18n } from '#/core/i18n/i18n';
import { UPLOAD_TYPE } from '#/core/profile/constants';
import { updateProfileImage } from '#/core/profile/profileActions';
import { useAppDispatch } from '#/core/store/hooks';
import type { BottomSheetHandle } from '#/kit/dialogs/BottomSheet';
import { type BottomSheetAction, BottomSheetBox } from '#/kit/dialogs/BottomSheetBox';

/** Asks where the new profile picture comes from. */
export function PictureSheet({ ref }: { ref: Ref<BottomSheetHandle> }) {
  const dispatch = useAppDispatch();
  const actions: BottomSheetAction[] = [
    {
      title: i18n.t('upload_image'),
      iconName: 'uploadOutlined',
      onPress: () => dispatch(updateProfileImage(UPLOAD_TYPE.CHOOSE_PHOTO)),
    },
    {
      title: i18n.t('take_photo_action_menu'),
      iconName: 'cameraOutlined',
      onPress: () => dispatch(updateProfileImage(UPLOAD_TYPE.TAKE_PHOTO)),
    },
  ];
  return <BottomSheetBox ref={ref} accessibilityLabel={i18n.t('upload_image')} actions={actions} />;
}
