/*
 * Shows one visit to a step: its body, or a loader, countdown, error or presentation in its place,
 * with the header, the navigation bar and the comments around it. The store decides which of these
 * appears, as useStepView reduces the open step, the flags and the stored content to one name that
 * the render branches on. Full screen, open comments and the document to download are local state,
 * passed to the header through the navigation options. The buttons for the previous and next step
 * go through the visit hook, so that the body can act before the screen changes.
 */
import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { type ReactNode, useCallback, useLayoutEffect, useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import type { RootParams } from '#/core/navigation/routes';
import { useFocusChange } from '#/core/navigation/useFocusChange';
import { Analytics } from '#/core/services/Analytics';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { HasFloatingButton } from '#/kit/buttons/FloatingButtonRoom';
import { useBackPress } from '#/kit/dialogs/useBackPress';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { Loader } from '#/kit/feedback/Loader';
import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { StepNavigationBar } from '#/kit/tabs/StepNavigationBar';
import { isIphoneX } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import { useSideInset } from '#/kit/theme/useSideInset';
import { PageProcessEnd } from '#/kit/web/PageProcessEnd';
import {
  fetchStep,
  isStepAccessibleGenerator,
  MULTIPLE_SCREENS_STEPS,
  STEP_MODE_TRAINING,
  STEP_SCORM,
  stepContentSelector,
  type StepMode,
  stepModuleDelayDateGenerator,
} from '#/modules/learning';
import { device } from '#/platform/device';

import { CommentsLayer } from '../comments/CommentsLayer';
import { ModuleNotAccessibleCountdown } from '../components/ModuleNotAccessibleCountdown';
import { StepFullscreenExitBar } from '../components/StepFullscreenExitBar';
import { StepHeaderRight } from '../components/StepHeaderRight';
import { STEP_FLAGS } from '../constants';
import { stepBodiesByType } from '../stepBodiesByType';
import { isStepOpenSelector } from '../tracking/reducer';
import { useStepReload } from './useStepReload';
import { useStepVisit } from './useStepVisit';

/** Give the screen a `key` of the step id: it holds the state of one visit. */
interface StepScreenProps {
  params: RootParams['Step'];
  mode: StepMode;
  /**
   * Not sufficient alone: the comments also wait until the body has shown once.
   */
  canComment: boolean;
  prevStep: boolean;
  nextStep: boolean;
  /**
   * Changes only the label of the next button. Whether it can be pressed still depends on
   * nextStep.
   */
  isLastStep: boolean;
  /**
   * Both navigations are handed to leave instead of being called on the press, so a body's forward
   * action may delay them.
   */
  goToPreviousStep: () => void;
  goToNextStep: () => void;
  /** Shown in the header. */
  timer?: ReactNode;
  /** Shown in a sprint until the learner launches the step. */
  presentation?: ReactNode;
  /** Called on leaving full screen, and when the step closes. */
  saveTimeSpent?: (missedSeconds?: number) => void;
}

/**
 * The first match wins, so the order matters. A stored step that is being fetched again gives
 * 'loader' although it has content, which unmounts the body and lets it start afresh with the new
 * data.
 */
function useStepView(stepId: number, mode: StepMode, delayDate: string | null) {
  const isOpen = useAppSelector(state => isStepOpenSelector(state, stepId));
  const isContentShowing = useFlag(STEP_FLAGS.contentShowing);
  const isAccessible = useGeneratedSelector(isStepAccessibleGenerator, { stepId });
  const isLoading = useFlag(STEP_FLAGS.loading);
  const isError = useFlag(STEP_FLAGS.error);
  const isInvalidType = useFlag(STEP_FLAGS.invalidType);
  const hasContent = useAppSelector(state => Boolean(stepContentSelector(state, stepId)));

  // Before this step's fetch has started, and after it has closed, the flags describe another step.
  if (!isOpen) return 'none';
  // In the other modes, the presentation also comes before a countdown, a loader or an error.
  if (mode !== STEP_MODE_TRAINING && !isContentShowing) return 'presentation';
  // Only the fetch tells whether a module whose countdown has ended is open.
  const hasEnded =
    delayDate !== null && DateUtils.compareDates(delayDate, DateUtils.currentUtcMysqlDate()) >= 0;
  // For a closed step whose date has passed, this falls through to 'loader' during the fetch and
  // to 'error' if it fails. If the fetch succeeds and the step is still closed, the countdown
  // returns. Without a date, the countdown shows in all these cases.
  if (!isAccessible && !(hasEnded && (isLoading || isError))) return 'countdown';
  if (isLoading) return 'loader';
  // The type flag counts only together with the error flag. It leads to a view without a retry
  // button.
  if (isError) return isInvalidType ? 'unsupported' : 'error';
  // A step that is neither loading nor failed but has no content shows nothing, so a body can rely
  // on stored content when it mounts.
  return hasContent ? 'body' : 'none';
}

function StepStatusBar({ isFullscreen }: { isFullscreen: boolean }) {
  const orientation = useScreenOrientation();
  const { top } = useSafeAreaInsets();
  // These phones keep their status bar, and full screen adds a spacer below which the exit bar
  // starts. Outside full screen the result is false, which renders nothing.
  if (isIphoneX()) return isFullscreen && <StatusBarSpacer screenOrientation={orientation} safeSpace />;
  return (
    <>
      <StatusBar hidden={isFullscreen || metrics.getStatusBarHeight(orientation) === 0} />
      {/* Built with Xcode 27, React Native can't hide it. Where it can, the inset is 0. */}
      {isFullscreen && device.system === 'ios' && <View style={{ height: top }} />}
    </>
  );
}

export function StepScreen({ params, mode, timer, presentation, saveTimeSpent, ...props }: StepScreenProps) {
  const { stepType, title = '' } = params;
  // Notifications and URLs carry the ids as strings.
  const trainingId = Number(params.trainingId);
  const stepId = Number(params.stepId);
  const isTraining = mode === STEP_MODE_TRAINING;

  const dispatch = useAppDispatch();
  const navigation = useNavigation<StackNavigationProp<RootParams>>();
  const orientation = useScreenOrientation();
  const marginHorizontal = useSideInset();
  const bottomInset = useBottomInset();
  const isConnected = useAppSelector(isConnectedSelector);
  const delayDate = useGeneratedSelector(stepModuleDelayDateGenerator, { stepId });
  const view = useStepView(stepId, mode, delayDate);
  const [isFullscreen, setIsFullscreen] = useState(false);
  const [areCommentsOpen, setAreCommentsOpen] = useState(false);
  const [documentId, setDocumentId] = useState<string>();
  // Outside training mode the id is dropped, so the header gets no document. The callback changes
  // only with the mode, so a body can name it as an effect dependency without running the effect
  // on each render.
  const showDownloadButton = useCallback(
    (id: string) => setDocumentId(isTraining ? id : undefined),
    [isTraining],
  );
  // Only training starts with its content showing, in line with useStepView, which waits for the
  // content flag in the other modes.
  const { leave, setNavigationForwardAction } = useStepVisit({
    trainingId,
    stepId,
    showContent: isTraining,
    saveTimeSpent,
  });
  const reloadStep = useStepReload(trainingId, stepId);

  // Memoised because the layout effect below depends on it: a new function on each render would
  // set the header options each time. It also closes the comments, so they are not open after full
  // screen.
  const enterFullscreen = useCallback(() => {
    setIsFullscreen(true);
    setAreCommentsOpen(false);
    Analytics.logEvent('EnterFullScreenMode', { stepId, trainingId, mode });
  }, [stepId, trainingId, mode]);
  const exitFullscreen = () => {
    setIsFullscreen(false);
    saveTimeSpent?.();
  };
  // Back is taken over only in full screen, so the next press leaves the step as usual.
  useBackPress(isFullscreen, exitFullscreen);
  // Losing focus ends full screen and saves the time spent. This is skipped once the view is
  // 'none', as it is after the step has closed, because the visit hook has its own saveTimeSpent
  // for that.
  useFocusChange(isFocused => !isFocused && isFullscreen && view !== 'none' && exitFullscreen());

  // A layout effect, so that the header changes before the new state is painted.
  useLayoutEffect(() => {
    // Step types with several screens get no handler, so the header can't start full screen for
    // them.
    const onEnterFullscreen = MULTIPLE_SCREENS_STEPS.includes(stepType) ? undefined : enterFullscreen;
    // Android's Back closes these first. A swipe would close the step, and lose a half-written comment.
    const canSwipeBack = stepType !== STEP_SCORM && !isFullscreen && !areCommentsOpen;
    navigation.setOptions({
      headerShown: !isFullscreen,
      // Off by default without an animation.
      gestureEnabled: device.system === 'ios' && canSwipeBack,
      // The function captures the timer and the document id. Both must stay in the dependencies,
      // or the header would keep showing old values.
      headerRight: () => (
        <StepHeaderRight
          stepId={stepId}
          timer={timer}
          documentId={documentId}
          onEnterFullscreen={onEnterFullscreen}
        />
      ),
    });
  }, [navigation, stepId, stepType, timer, documentId, isFullscreen, areCommentsOpen, enterFullscreen]);

  const toggleComments = (isOpen: boolean) => {
    setAreCommentsOpen(isOpen);
    if (isOpen) Analytics.logEvent('OpenStepCommentsModal', { stepId, trainingId, mode });
  };

  // Stays while the step is fetched again: the learner may be writing a comment.
  const [hasShownBody, setHasShownBody] = useState(false);
  // React allows a component to set its own state while rendering and renders again at once. The
  // second condition keeps this from looping.
  if (view === 'body' && !hasShownBody) setHasShownBody(true);
  // A step that fails on its first load has no comments, while one that fails on a later load
  // keeps them. They go when the view becomes 'none'.
  const hasComments = props.canComment && hasShownBody && view !== 'none';
  // An inherited name such as 'constructor' gives a function here, which the own-property check
  // below keeps from being rendered.
  const Body = stepBodiesByType[stepType];
  // In the browser, the type comes from the URL.
  const isKnownType = Object.hasOwn(stepBodiesByType, stepType);
  // Full screen changes only props and margins around the body, so the body keeps its place in the
  // tree and its state. The comments are likewise hidden instead of unmounted, which preserves a
  // draft.
  return (
    <View style={styles.fill}>
      <StepStatusBar isFullscreen={isFullscreen} />
      {isFullscreen && <StepFullscreenExitBar onExit={exitFullscreen} />}
      <View style={[styles.fill, { marginHorizontal, marginBottom: isFullscreen ? bottomInset : 0 }]}>
        {view === 'presentation' && presentation}
        {view === 'countdown' && <ModuleNotAccessibleCountdown delayDate={delayDate} />}
        {view === 'loader' && <Loader />}
        {view === 'error' && (
          <ErrorView
            iconName="frown-o"
            text={i18n.t('something_went_wrong')}
            buttonText={i18n.t('retry')}
            onPress={() => dispatch(fetchStep(trainingId, stepId))}
          />
        )}
        {view === 'unsupported' && <EmptyContent text={i18n.t('step_type_not_supported')} iconName="book" />}
        {view === 'body' && isKnownType && Body && (
          <HasFloatingButton value={hasComments && !isFullscreen}>
            <PageProcessEnd value={reloadStep}>
              <Body
                stepTitle={title}
                trainingId={trainingId}
                stepId={stepId}
                type={stepType}
                mode={mode}
                screenOrientation={orientation}
                isFullscreen={isFullscreen}
                showDownloadButton={showDownloadButton}
                setNavigationForwardAction={setNavigationForwardAction}
              />
            </PageProcessEnd>
          </HasFloatingButton>
        )}
      </View>
      {!isFullscreen && (
        <StepNavigationBar
          previousDisabled={!props.prevStep}
          nextDisabled={!props.nextStep}
          nextLabel={props.isLastStep ? i18n.t('finish') : undefined}
          isConnected={isConnected}
          onPreviousPress={() => leave(props.goToPreviousStep)}
          onNextPress={() => leave(props.goToNextStep)}
        />
      )}
      {hasComments && (
        <CommentsLayer
          stepId={stepId}
          isHidden={isFullscreen}
          isOpen={areCommentsOpen}
          onToggle={toggleComments}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
