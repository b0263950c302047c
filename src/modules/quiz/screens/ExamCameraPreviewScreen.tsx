import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { ActionToolBar } from '#/kit/buttons/ActionToolBar';
import { VideoPlayer } from '#/kit/media/VideoPlayer';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import { answerSelector, clearAttachment, DOCUMENT_TYPE_VIDEO, sendExamVideo } from '#/modules/learning';

import { useAttemptEnd } from './useAttemptEnd';

export function ExamCameraPreviewScreen({ route }: ScreenProps<'ExamCameraPreview'>) {
  const { video, trainingId, stepId, answerId } = route.params;
  useAttemptEnd(route);
  const dispatch = useAppDispatch();
  const attachment = useAppSelector(state => answerSelector(state, stepId, answerId)?.video);
  const bottomInset = useBottomInset();
  const recordAgain = () => {
    // Otherwise "Record video" would return to this recording.
    if (!attachment?.isLoading && !attachment?.fileId) {
      dispatch(clearAttachment(stepId, answerId, DOCUMENT_TYPE_VIDEO));
    }
    NavigationService.replace('ExamCamera', { trainingId, stepId, answerId });
  };
  return (
    <View style={[styles.screen, { paddingBottom: bottomInset }]}>
      <VideoPlayer uri={video} fixAudio />
      <ActionToolBar
        backText={i18n.t('restart_recording').toUpperCase()}
        onBackPress={recordAgain}
        buttonText={i18n.t('send')}
        onButtonPress={() => dispatch(sendExamVideo(trainingId, stepId, answerId, video))}
        isLoading={attachment?.isLoading}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.white } });
