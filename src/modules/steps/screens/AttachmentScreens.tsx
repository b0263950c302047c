/*
 * Shows a video, an audio or a document attachment as a page of its own, from the params of its
 * route. The three screens share one frame, which pads their content by the bottom and side
 * insets. Video and audio take a ready URL from the params, while a document comes with a box id
 * that is exchanged for an embed link when the screen loads.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { BoxFileService } from '#/core/services/BoxFileService';
import { VideoPlayer } from '#/kit/media/VideoPlayer';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import { useSideInset } from '#/kit/theme/useSideInset';

import { Loaded } from '../components/Loaded';
import { AudioStepBody } from '../players/AudioStepBody';
import { WebDocumentView } from '../players/WebDocumentView';

function AttachmentFrame({
  backgroundColor = colors.white,
  children,
}: PropsWithChildren<{ backgroundColor?: string }>) {
  const bottomInset = useBottomInset();
  const sideInset = useSideInset();
  const insets = {
    paddingBottom: bottomInset,
    paddingHorizontal: sideInset,
  };
  return <View style={[styles.frame, insets, { backgroundColor }]}>{children}</View>;
}

/**
 * Without a URL, the player is left out and only the black frame shows.
 */
export const VideoAttachmentScreen = ({ route }: ScreenProps<'VideoAttachment'>) => (
  <AttachmentFrame backgroundColor={colors.black}>
    {route.params.url ? <VideoPlayer uri={route.params.url} fixAudio /> : null}
  </AttachmentFrame>
);

export const AudioAttachmentScreen = ({ route }: ScreenProps<'AudioAttachment'>) => (
  <AttachmentFrame>
    {route.params.url ? <AudioStepBody url={route.params.url} title={i18n.t('video_answer')} /> : null}
  </AttachmentFrame>
);

/**
 * Resolves to a non-empty link or rejects. An empty id skips the service call and ends in the same
 * error as a service that finds no link.
 */
async function getEmbedLink(boxId: string) {
  const url = boxId && (await BoxFileService.getBoxEmbedLink(boxId));
  if (!url) throw new Error('The document has no embed link');
  return url;
}

export const DocumentAttachmentScreen = ({ route }: ScreenProps<'DocumentAttachment'>) => (
  <AttachmentFrame>
    <Loaded load={() => getEmbedLink(route.params.boxId)}>
      {url => <WebDocumentView url={url} title={i18n.t('attached_document')} />}
    </Loaded>
  </AttachmentFrame>
);

const styles = StyleSheet.create({ frame: { flex: 1 } });
