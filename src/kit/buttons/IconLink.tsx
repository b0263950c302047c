import { memo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { IconLinkContent, type IconLinkContentProps } from './IconLinkContent';
import { Touchable } from './Touchable';

interface IconLinkProps extends IconLinkContentProps {
  onPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
}

export const IconLink = memo(function IconLink({ onPress, containerStyle, ...content }: IconLinkProps) {
  return (
    <Touchable hitSlop={0} onPress={() => onPress?.()} style={containerStyle}>
      <IconLinkContent {...content} />
    </Touchable>
  );
});
