import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';

import { animate } from '#/kit/theme/animate';

import { ModalLayer } from './ModalLayer';
import { Overlay } from './Overlay';

export interface DialogContainerProps {
  show: boolean;
  /** Called after the dialog has closed, for any reason. */
  onDismissed?: () => void;
  dismissOnTouchOutside?: boolean;
  /** Dims the screen behind the dialog. */
  hasOverlay?: boolean;
  accessibilityLabel?: string;
  children?: ReactNode;
}

const FADE_DURATION = 100;

/** `isPresent` stays true until the fade-out ends. */
function useFade(isOpen: boolean, onHidden: () => void) {
  const [opacity] = useState(() => new Animated.Value(0));
  const [isPresent, setIsPresent] = useState(isOpen);
  if (isOpen && !isPresent) setIsPresent(true);

  const hide = useEffectEvent(() => {
    setIsPresent(false);
    onHidden();
  });
  useEffect(() => {
    if (!isPresent) return;
    const fade = animate(opacity, { toValue: isOpen ? 1 : 0, duration: FADE_DURATION });
    fade.start(({ finished }) => finished && !isOpen && hide());
    return () => fade.stop();
  }, [opacity, isOpen, isPresent]);
  return { opacity, isPresent };
}

/** Fades a dialog in and out over its screen. */
export function DialogContainer({
  show,
  onDismissed,
  dismissOnTouchOutside = true,
  hasOverlay = true,
  accessibilityLabel,
  children,
}: DialogContainerProps) {
  const [isSentAway, setIsSentAway] = useState(false);
  if (isSentAway && !show) setIsSentAway(false);

  const isOpen = show && !isSentAway;
  const { opacity, isPresent } = useFade(isOpen, () => onDismissed?.());
  const sendAway = () => {
    if (dismissOnTouchOutside) setIsSentAway(true);
  };

  if (!isPresent) return null;
  return (
    <ModalLayer
      isOpen={isOpen}
      onRequestClose={sendAway}
      aria-modal={hasOverlay}
      aria-label={accessibilityLabel}
    >
      <Animated.View style={[styles.content, { opacity }]}>
        {/* With the window's insets, the status bar would count again below a header. */}
        <SafeAreaProvider>
          <Overlay isDimmed={hasOverlay} onPress={sendAway} />
          <SafeAreaView edges={['top', 'left', 'right']} style={styles.place}>
            {children}
          </SafeAreaView>
        </SafeAreaProvider>
      </Animated.View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  place: { flex: 1, justifyContent: 'center', pointerEvents: 'box-none' },
});
