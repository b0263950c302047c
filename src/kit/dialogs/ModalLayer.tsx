import { StyleSheet, View, type ViewProps } from 'react-native';

import { HiddenText } from '#/kit/accessibility/HiddenText';
import { device } from '#/platform/device';

import { useModality } from './useModality';

interface ModalLayerProps extends ViewProps {
  isOpen: boolean;
  onRequestClose: () => void;
}

/**
 * An overlay inside the screen rather than a native modal, so the offline banner and anything with a z-index
 * above 1000 stay interactive.
 */
export function ModalLayer({
  isOpen,
  onRequestClose,
  'aria-modal': isModal = true,
  children,
  ...props
}: ModalLayerProps) {
  const ref = useModality(isOpen, onRequestClose);
  // TalkBack can only focus the layer if it is `accessible`, but would then skip its content.
  const title = device.system === 'android' ? props['aria-label'] : undefined;
  return (
    <View
      {...props}
      ref={title ? undefined : ref}
      aria-modal={isModal}
      // iOS ignores `aria-modal` on a plain view.
      accessibilityViewIsModal={isModal}
      role="dialog"
      tabIndex={-1}
      onAccessibilityEscape={onRequestClose}
      style={styles.layer}
    >
      {title && <HiddenText ref={ref}>{title}</HiddenText>}
      {children}
    </View>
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
