import { memo, useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { ScrollView } from '#/kit/lists/ScrollView';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import type { Attachment } from '../../types';
import { MessageImageAttachment } from './MessageImageAttachment';
import { MessageVideoAttachment, type PlayingVideo } from './MessageVideoAttachment';

const BUTTON_SIZE = 18;
const BUTTON_OVERHANG = 13.5;
const BUTTON_REACH = 13;

interface AttachmentsStripProps {
  files: Attachment[];
  /** Gives every item a remove button. */
  removeFile?: (index: number) => void;
  playingVideo?: PlayingVideo;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

const RemoveButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable accessibilityLabel={i18n.t('remove')} onPress={onPress} style={styles.remove}>
    <View style={styles.removeDisc}>
      <Icon name="fail" size={8} color={colors.white} />
    </View>
  </Touchable>
);

export const AttachmentsStrip = memo(function AttachmentsStrip({
  files,
  removeFile,
  playingVideo,
  contentContainerStyle,
}: AttachmentsStripProps) {
  const images = useMemo(() => files.filter(file => file.type === 'image'), [files]);
  const isSingle = files.length === 1;
  if (files.length === 0) return null;
  return (
    <ScrollView
      horizontal
      bounces={!isSingle}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={[styles.items, contentContainerStyle]}
    >
      {files.map((file, index) => (
        // The item includes the room for its button: Android ignores touches outside of a parent.
        <View key={file.id ?? file.tempId} style={removeFile && styles.removableItem}>
          {file.type === 'image' ? (
            <MessageImageAttachment image={file} isOnlyOneFile={isSingle} attachments={images} />
          ) : (
            <MessageVideoAttachment video={file} isOnlyOneFile={isSingle} playingVideo={playingVideo} />
          )}
          {removeFile && <RemoveButton onPress={() => removeFile(index)} />}
        </View>
      ))}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  items: { gap: 1.2 * metrics.GRIDx1 },
  removableItem: { paddingTop: metrics.GRIDx5, paddingEnd: BUTTON_OVERHANG },
  remove: {
    position: 'absolute',
    top: 0,
    end: 0,
    paddingTop: metrics.GRIDx5 - BUTTON_SIZE,
    paddingStart: 2 * BUTTON_REACH,
    paddingBottom: BUTTON_REACH,
  },
  removeDisc: {
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BUTTON_SIZE / 2,
    backgroundColor: colors.black,
  },
});
