import { useFocusEffect, useIsFocused, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { Image, type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { permissions } from '#/core/services/Permissions';
import { rememberSession } from '#/core/session/AuthSession';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector, useAppStore } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { Loader } from '#/kit/feedback/Loader';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { DOCUMENT_TYPE_VIDEO, saveAttachment, VIDEO_RECORDING_MAX_DURATION } from '#/modules/learning';
import { device } from '#/platform/device';
import { VideoRecorder } from '#/platform/videoRecorder';
import type { CameraType, VideoRecorderHandle } from '#/platform/videoRecorder/types';

import { CameraToolbar } from '../components/CameraToolbar';
import { hasSentVideoSelector } from '../selectors';
import { useAttemptEnd } from './useAttemptEnd';

const MAX_SECONDS = VIDEO_RECORDING_MAX_DURATION * 60;

const CameraRefused = () => (
  <View role="alert" style={styles.refused}>
    <Image source={illustrations['camera-access-denied']} resizeMode="contain" style={styles.illustration} />
    <ThemedText size="m" weight="bold" align="center">
      {i18n.t('permission_denied_title')}
    </ThemedText>
    <ThemedText align="center">{i18n.t('camera_denied_text')}</ThemedText>
  </View>
);

function Camera({ onRecorded }: { onRecorded: (video: string, isOnTop: boolean) => void }) {
  const recorder = useRef<VideoRecorderHandle>(null);
  const [capturing, setCapturing] = useState(false);
  const [cameraType, setCameraType] = useState<CameraType>('front');
  const [cameraSize, setCameraSize] = useState({ width: 0, height: 0 });
  const isConnected = useAppSelector(isConnectedSelector);
  const navigation = useNavigation();

  // Back ends a recording as the red button does, so that it isn't lost.
  useEffect(() => {
    if (!capturing) return;
    return navigation.addListener('beforeRemove', event => {
      if (event.data.action.type !== 'GO_BACK') return;
      event.preventDefault();
      recorder.current?.stop();
    });
  }, [capturing, navigation]);

  // Android stretches the preview unless its box has the camera's ratio.
  const onCameraContainerLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const width = Math.min(layout.width, (layout.height * 3) / 4);
    setCameraSize({ width, height: (width * 4) / 3 });
  };

  const handleRecord = async () => {
    const isStillOnTop = rememberRoute();
    const isSameSession = rememberSession();
    setCapturing(true);
    const video = await recorder.current?.record(MAX_SECONDS).catch((error: unknown) => {
      console.warn('The recording failed', error);
    });
    setCapturing(false);
    if (video && isSameSession()) onRecorded(video, isStillOnTop());
  };

  return (
    <>
      <View onLayout={onCameraContainerLayout} style={styles.viewfinder}>
        <VideoRecorder
          ref={recorder}
          cameraType={cameraType}
          style={device.system === 'android' ? cameraSize : StyleSheet.absoluteFill}
        />
      </View>
      <CameraToolbar
        capturing={capturing}
        cameraType={cameraType}
        isConnected={isConnected}
        videoDuration={MAX_SECONDS * 1000}
        startRecording={() => void handleRecord()}
        stopRecording={() => recorder.current?.stop()}
        setCameraType={setCameraType}
      />
    </>
  );
}

export function ExamCameraScreen({ route }: ScreenProps<'ExamCamera'>) {
  useAttemptEnd(route);
  const { stepId, answerId } = route.params;
  const store = useAppStore();
  const [hasCameraPermission, setHasCameraPermission] = useState<boolean | null>(null);
  const isFocused = useIsFocused();
  useFocusEffect(
    useCallback(() => {
      void permissions.requestRecordVideoPermission().then(setHasCameraPermission);
    }, []),
  );

  const keepRecording = (video: string, isOnTop: boolean) => {
    // "Record video" returns to this recording until it is sent.
    if (!hasSentVideoSelector(store.getState(), stepId, answerId)) {
      store.dispatch(saveAttachment(stepId, answerId, DOCUMENT_TYPE_VIDEO, { uri: video }));
    }
    // A tapped notification closes the camera, which ends its recording.
    if (isOnTop) NavigationService.replace('ExamCameraPreview', { ...route.params, video });
  };

  if (hasCameraPermission === false) return <CameraRefused />;
  return (
    <View style={styles.screen}>
      {hasCameraPermission === null && <Loader color={colors.white} />}
      {/* A covered screen must not keep the camera and microphone on. */}
      {hasCameraPermission && isFocused && <Camera onRecorded={keepRecording} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.black },
  viewfinder: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  refused: {
    flex: 1,
    justifyContent: 'center',
    gap: metrics.GRIDx3,
    padding: metrics.PAGE_PADDING,
    backgroundColor: colors.white,
  },
  illustration: { width: '100%', height: device.isTablet ? 260 : 160 },
});
