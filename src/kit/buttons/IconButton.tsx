import { Icon, type IconName } from '#/kit/theme/Icon';

import { Touchable, type TouchableProps } from './Touchable';

interface IconButtonProps extends Omit<TouchableProps, 'children'> {
  name: IconName;
  size: number;
  color: string;
  accessibilityLabel: string;
}

const SMALLEST_TOUCH_SIZE = 44;

/** A glyph to press. It takes no more room than the glyph, yet a finger finds it. */
export function IconButton({ name, size, color, ...props }: IconButtonProps) {
  const reach = Math.max(0, (SMALLEST_TOUCH_SIZE - size) / 2);
  return (
    <Touchable {...props}>
      <Icon name={name} size={size} color={color} style={{ padding: reach, margin: -reach }} />
    </Touchable>
  );
}
