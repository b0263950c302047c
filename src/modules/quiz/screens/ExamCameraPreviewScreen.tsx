import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch, useFlag } from '#/core/store/hooks';
import { ActionToolBar } from '#/kit/buttons/ActionToolBar';
import { VideoPlayer } from '#/kit/media/VideoPlayer';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import { sendExamVideo } from '#/modules/learning';

import { EXAM_VIDEO_LOADING } from '../constants';
import { useAttemptEnd } from './useAttemptEnd';

export function ExamCameraPreviewScreen({ route }: ScreenProps<'ExamCameraPreview'>) {
  const { video, trainingId, stepId, answerId } = route.params;
  useAttemptEnd(route);
  const dispatch = useAppDispatch();
  const isLoading = useFlag(EXAM_VIDEO_LOADING);
  const bottomInset = useBottomInset();
  return (
    <View style={[styles.screen, { paddingBottom: bottomInset }]}>
      <VideoPlayer uri={video} fixAudio />
      <ActionToolBar
        backText={i18n.t('restart_recording').toUpperCase()}
        onBackPress={() => NavigationService.replace('ExamCamera', { trainingId, stepId, answerId })}
        buttonText={i18n.t('send')}
        onButtonPress={() => dispatch(sendExamVideo(trainingId, stepId, answerId, video))}
        isLoading={isLoading}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.white } });
