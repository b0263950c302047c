import { memo, type ReactNode, useState } from 'react';
import {
  LayoutAnimation,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { Touchable } from '#/kit/buttons/Touchable';
import { commonStyles } from '#/kit/theme/commonStyles';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface CollapsibleProps {
  heading: ReactNode;
  children?: ReactNode;
  /** Starts collapsed; otherwise the content always shows. */
  collapsible?: boolean;
  onToggle?: (isCollapsed: boolean) => void;
  /** The icon while expanded. */
  collapsedIcon?: IconName;
  alwaysShowCollapsedIcon?: boolean;
  iconColor?: string;
  collapseIconStyle?: StyleProp<TextStyle>;
  activeOpacity?: number;
  titleContainerStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  animateOnToggle?: boolean;
}

export const Collapsible = memo(function Collapsible({
  heading,
  children,
  collapsible = true,
  onToggle,
  collapsedIcon = 'arrow-left-2',
  alwaysShowCollapsedIcon = false,
  iconColor = colors.baliHaiGrey,
  collapseIconStyle,
  activeOpacity = 1,
  titleContainerStyle,
  containerStyle,
  animateOnToggle = false,
}: CollapsibleProps) {
  const [isCollapsed, setCollapsed] = useState(collapsible);

  // A heading that stops being a button is remounted in the browser, and loses the focus.
  const [wasCollapsible] = useState(collapsible);
  const isButton = collapsible || wasCollapsible;

  const toggle = () => {
    if (!collapsible) return;
    onToggle?.(!isCollapsed);
    // Wait until the parent has handled the change.
    setTimeout(() => {
      if (animateOnToggle) LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
      setCollapsed(!isCollapsed);
    });
  };
  return (
    <View style={containerStyle}>
      <Touchable
        aria-expanded={isButton ? !isCollapsed : undefined}
        focusable={isButton}
        activeOpacity={activeOpacity}
        onPress={isButton ? toggle : undefined}
        style={[styles.heading, titleContainerStyle]}
      >
        <View style={styles.title}>{heading}</View>
        {(collapsible || alwaysShowCollapsedIcon) && (
          <Icon
            name={isCollapsed ? 'arrow-down' : collapsedIcon}
            size={metrics.GRIDx3 * 1.1}
            color={iconColor}
            style={[styles.arrow, isRTLMode() && commonStyles.mirrored, collapseIconStyle]}
          />
        )}
      </Touchable>
      {!isCollapsed && children}
    </View>
  );
});

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
  arrow: { marginStart: metrics.GRIDx2 },
});
