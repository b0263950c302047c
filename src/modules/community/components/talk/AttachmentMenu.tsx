import { nanoid } from '@reduxjs/toolkit';
import { memo, type Ref } from 'react';

import { i18n } from '#/core/i18n/i18n';
import { Analytics } from '#/core/services/Analytics';
import { mediaPicker, type PickedMedia } from '#/core/services/MediaPicker';
import type { BottomSheetHandle } from '#/kit/dialogs/BottomSheet';
import { BottomSheetBox } from '#/kit/dialogs/BottomSheetBox';

import type { PendingAttachment } from '../../types';

const MAX_VIDEO_SECONDS = 300;

const SOURCES = [
  {
    title: 'upload_file_action_menu',
    iconName: 'uploadOutlined',
    isCamera: false,
    pick: () =>
      mediaPicker.launchImageLibrary({
        displayError: true,
        mediaType: 'mixed',
        videoMaxDuration: MAX_VIDEO_SECONDS,
      }),
  },
  {
    title: 'take_photo_action_menu',
    iconName: 'cameraOutlined',
    isCamera: true,
    pick: () => mediaPicker.launchCamera({ displayError: true, mediaType: 'photo' }),
  },
  {
    title: 'record_video_action_menu',
    iconName: 'videoOutlined',
    isCamera: true,
    pick: () =>
      mediaPicker.launchCamera({ displayError: true, mediaType: 'video', durationLimit: MAX_VIDEO_SECONDS }),
  },
] as const;

const toPendingAttachment = (media: PickedMedia): PendingAttachment => ({
  ...media,
  tempId: nanoid(10),
  url: media.uri,
  smallSizeUrl: media.uri,
  mediumSizeUrl: media.uri,
  largeSizeUrl: media.uri,
  fullSizeUrl: media.uri,
});

async function pickFrom({ pick, isCamera }: (typeof SOURCES)[number]) {
  // The picker tells the user about a refusal or a failure itself.
  const media = await pick().catch(() => null);
  if (!media?.uri) return undefined;
  const isImage = media.type === 'image';
  Analytics.logEvent('AddAttachment', {
    upload_picture: !isCamera && isImage,
    upload_video: !isCamera && !isImage,
    take_picture: isCamera && isImage,
    take_video: isCamera && !isImage,
  });
  return toPendingAttachment(media);
}

interface AttachmentMenuProps {
  ref: Ref<BottomSheetHandle>;
  /** Never rejects. Resolves undefined if nothing was picked. */
  onPick: (pick: Promise<PendingAttachment | undefined>) => void;
}

export const AttachmentMenu = memo(function AttachmentMenu({ ref, onPick }: AttachmentMenuProps) {
  const actions = SOURCES.map(source => ({
    title: i18n.t(source.title),
    iconName: source.iconName,
    onPress: () => onPick(pickFrom(source)),
  }));
  return (
    <BottomSheetBox
      ref={ref}
      accessibilityLabel={i18n.t('attached_document')}
      actions={actions}
      useSafeArea={false}
    />
  );
});
