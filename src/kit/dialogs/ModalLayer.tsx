import { StyleSheet, View, type ViewProps } from 'react-native';

import { useModality } from './useModality';

interface ModalLayerProps extends ViewProps {
  isOpen: boolean;
  onRequestClose: () => void;
}

/**
 * Lies over the screen it stands in. It is part of the screen and no window of its own, so that the offline banner
 * and what a screen places above it (from z-index 1001 on) stay in reach.
 */
export function ModalLayer({
  isOpen,
  onRequestClose,
  'aria-modal': isModal = true,
  ...props
}: ModalLayerProps) {
  const ref = useModality(isOpen, onRequestClose);
  return (
    <View
      {...props}
      ref={ref}
      aria-modal={isModal}
      // Of a plain view, iOS knows only this name.
      accessibilityViewIsModal={isModal}
      role="dialog"
      tabIndex={-1}
      onAccessibilityEscape={onRequestClose}
      style={styles.layer}
    />
  );
}

const styles = StyleSheet.create({
  // Above a header's elevation, below that of a floating button.
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 1000,
    elevation: 5,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
