import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { FloatingButton } from '#/kit/buttons/FloatingButton';
import { BUTTON_ROOM } from '#/kit/buttons/FloatingButtonRoom';
import { PopupDialog } from '#/kit/dialogs/PopupDialog';
import { BAR_HEIGHT } from '#/kit/tabs/StepNavigationBar';
import { getBottomSpace, getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

import { postStepComments } from './actions';
import { CommentWriter, type CommentWriterHandle } from './CommentWriter';
import { COMMENT_FLAGS } from './constants';
import { StepComments } from './StepComments';

interface CommentsLayerProps {
  stepId: number;
  /** Unlike unmounting, it keeps a comment that is being written. */
  isHidden?: boolean;
  isOpen: boolean;
  onToggle: (isOpen: boolean) => void;
}

/** The comments button, popup and writer. They lie over the step screen and leave its navigation bar free. */
export function CommentsLayer({ stepId, isHidden, isOpen, onToggle }: CommentsLayerProps) {
  const dispatch = useAppDispatch();
  const isConnected = useAppSelector(isConnectedSelector);
  const isPosting = useFlag(COMMENT_FLAGS.posting);
  const orientation = useScreenOrientation();
  const writer = useRef<CommentWriterHandle>(null);
  const parentId = useRef<number | null>(null);

  const isLandscape = metrics.isLandscape(orientation);
  const bottom = BAR_HEIGHT + (isConnected ? getBottomSpace() : 0);
  const side = isLandscape ? getHorizontalSpace() : 0;

  const close = () => onToggle(false);
  useLayoutEffect(() => {
    if (!isOpen) writer.current?.hide();
  }, [isOpen]);

  const showWriter = (parentCommentId: number | null = null, parentUsername?: string) => {
    if (parentCommentId !== parentId.current) writer.current?.clear();
    parentId.current = parentCommentId;
    writer.current?.setPlaceholder(
      parentUsername ? i18n.t('reply_to', { parentUsername }) : i18n.t('write_a_comment'),
    );
    writer.current?.show();
  };

  return (
    <View accessibilityViewIsModal={isOpen} style={[styles.layer, isHidden && styles.hidden]}>
      {/* VoiceOver ignores the siblings of a modal view. If React Native flattened this view, the button and the
          writer would be siblings of the popup. */}
      <View collapsable={false} style={[styles.popupArea, { bottom }]}>
        <PopupDialog
          show={isOpen}
          title={i18n.t('comments')}
          showDismissButton={false}
          withScrollView={false}
          onDismissed={close}
          dialogStyle={isLandscape ? { marginEnd: BUTTON_ROOM + side } : { marginBottom: BUTTON_ROOM }}
        >
          <StepComments
            stepId={stepId}
            screenOrientation={orientation}
            onShowCommentInputCallback={showWriter}
          />
        </PopupDialog>
      </View>
      <FloatingButton
        iconName={isOpen ? 'fail' : 'comment'}
        iconSize={isOpen ? 16 : 22}
        accessibilityLabel={i18n.t(isOpen ? 'close' : 'comments')}
        bottom={bottom}
        right={side}
        zIndex={1001}
        onPress={isOpen ? close : () => onToggle(true)}
      />
      <CommentWriter
        ref={writer}
        canSubmit={isConnected}
        isLoading={isPosting}
        onSubmitCallback={text => dispatch(postStepComments(stepId, text, parentId.current))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // Above the dialogs of the step's body.
  layer: { ...StyleSheet.absoluteFill, zIndex: 1001, elevation: 7, pointerEvents: 'box-none' },
  hidden: { display: 'none' },
  popupArea: { position: 'absolute', top: 0, start: 0, end: 0, pointerEvents: 'box-none' },
});
