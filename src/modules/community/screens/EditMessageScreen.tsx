/*
 * Edits the text and the attachments of an existing message. Both are copied from the store into
 * local state, where the editor changes the text and the strip removes files. The toolbar's button
 * stays disabled until the copy differs from the original and still has content. Saving dispatches
 * the result, and a flag in the store reports the progress back to the toolbar.
 */
import { useCallback, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppStore, useFlag } from '#/core/store/hooks';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import { ActionToolBar } from '#/kit/buttons/ActionToolBar';
import { IosKeyboardAvoidingView } from '#/kit/forms/IosKeyboardAvoidingView';
import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { useSideInset } from '#/kit/theme/useSideInset';
import { device } from '#/platform/device';

import { postUpdatedMessage } from '../actions';
import { RichTextEditor, type RichTextEditorHandle } from '../components/editor/RichTextEditor';
import { columnStyle } from '../components/layout';
import { AttachmentsStrip } from '../components/message/AttachmentsStrip';
import { getMessageFlagKey } from '../constants';
import { filesSelector, messageContentSelector } from '../selectors/records';

/**
 * The props are spread into `ActionToolBar` unchanged, so their names have to stay the ones it
 * uses. The side inset is padding, so the toolbar's background still reaches the edges.
 */
function EditMessageToolbar(props: { isLoading: boolean; isDisabled: boolean; onButtonPress: () => void }) {
  const orientation = useScreenOrientation();
  return (
    <View style={[styles.toolbar, { paddingHorizontal: useSideInset() }]}>
      <StatusBarSpacer screenOrientation={orientation} safeSpace />
      <ActionToolBar
        {...props}
        backText={i18n.t('back').toUpperCase()}
        onBackPress={NavigationService.goBack}
        buttonText={i18n.t('save')}
        containerStyle={styles.toolbarContent}
      />
    </View>
  );
}

export function EditMessageScreen({ route }: ScreenProps<'EditMessage'>) {
  const { messageId, talkId } = route.params;
  const store = useAppStore();
  // The key contains the message id, so saving a different message does not show as loading here.
  const isLoading = useFlag(getMessageFlagKey('EDIT_LOADING', messageId));
  const editor = useRef<RichTextEditorHandle>(null);
  // Read once: an edit from another device does not reach the open editor.
  const [original] = useState(() => ({
    text: messageContentSelector(store.getState(), messageId),
    files: filesSelector(store.getState(), messageId),
  }));
  const [text, setText] = useState(original.text);
  const [files, setFiles] = useState(original.files);
  // Files can be removed here but not added or replaced, so equal counts mean equal lists: 3
  // before and 2 now is a change. A way to add files would need a comparison of the items. Text
  // that is typed and then restored counts as unchanged.
  const isChanged = text !== original.text || files.length !== original.files.length;
  // All text may be deleted while a file remains: no text with 1 file can be saved, no text with 0
  // files cannot.
  const hasContent = text !== '' || files.length > 0;

  // The update works on the latest list, so the callback needs no dependencies and stays the same
  // between renders. `filter` builds a new array, which leaves `original.files` intact for the
  // comparison above.
  const removeFile = useCallback((index: number) => setFiles(all => all.filter((_, at) => at !== index)), []);
  // Also bound to the start of a touch on the page, which may come while the editor's handle is
  // not set.
  const blur = () => editor.current?.blur();
  const save = () => {
    blur();
    // Passes the full text and the remaining files, not the difference from `original`.
    store.dispatch(postUpdatedMessage(talkId, messageId, text, files));
  };

  return (
    <View style={[styles.page, { paddingBottom: getBottomSpace() }]} onTouchStart={blur}>
      <HiddenTitle title={i18n.t('edit_message')} />
      <EditMessageToolbar isLoading={isLoading} isDisabled={!isChanged || !hasContent} onButtonPress={save} />
      <IosKeyboardAvoidingView style={styles.fill}>
        <View style={styles.content}>
          <RichTextEditor ref={editor} defaultValue={text} onChangeText={setText} />
          <AttachmentsStrip files={files} removeFile={removeFile} />
        </View>
      </IosKeyboardAvoidingView>
    </View>
  );
}

/**
 * `elevation` casts a shadow on Android only, so elsewhere a hairline marks the toolbar's lower
 * edge.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.polarGrey },
  fill: { flex: 1 },
  content: { ...columnStyle, flex: 1, padding: metrics.GRIDx2 },
  toolbar: {
    backgroundColor: colors.white,
    ...(device.system === 'android'
      ? { elevation: 4 }
      : { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.greyChateau }),
  },
  toolbarContent: { marginVertical: metrics.GRIDx2, marginHorizontal: metrics.GRIDx3 },
});
