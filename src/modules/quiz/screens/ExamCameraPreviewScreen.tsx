import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { ActionToolBar } from '#/kit/buttons/ActionToolBar';
import { createTapGuard } from '#/kit/buttons/createTapGuard';
import { VideoPlayer } from '#/kit/media/VideoPlayer';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import { answerSelector, clearAttachment, DOCUMENT_TYPE_VIDEO, sendExamVideo } from '#/modules/learning';

import { hasSentVideoSelector } from '../selectors';
import { useAttemptEnd } from './useAttemptEnd';

export function ExamCameraPreviewScreen({ route }: ScreenProps<'ExamCameraPreview'>) {
  const { video, trainingId, stepId, answerId } = route.params;
  useAttemptEnd(route);
  const dispatch = useAppDispatch();
  const isLoading = useAppSelector(state => answerSelector(state, stepId, answerId)?.video?.isLoading);
  const hasSentVideo = useAppSelector(state => hasSentVideoSelector(state, stepId, answerId));
  const bottomInset = useBottomInset();
  // The buttons appear where "Stop" was tapped.
  const [onFirstTap] = useState(() => createTapGuard(performance.now()));
  const recordAgain = () => {
    // Otherwise "Record video" would return to this recording.
    if (!hasSentVideo) dispatch(clearAttachment(stepId, answerId, DOCUMENT_TYPE_VIDEO));
    NavigationService.replace('ExamCamera', { trainingId, stepId, answerId });
  };
  const send = () => dispatch(sendExamVideo(trainingId, stepId, answerId, video));
  return (
    <View style={[styles.screen, { paddingBottom: bottomInset }]}>
      {/* No `fixAudio`: the end of its silent sound can mute the next recording. Videos are heard without it. */}
      <VideoPlayer uri={video} />
      <ActionToolBar
        backText={i18n.t('restart_recording').toUpperCase()}
        onBackPress={() => onFirstTap(recordAgain)}
        buttonText={i18n.t('send')}
        onButtonPress={() => onFirstTap(send)}
        isLoading={isLoading}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.white } });
