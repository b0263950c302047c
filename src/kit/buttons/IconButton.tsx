import { Icon, type IconName } from '#/kit/theme/Icon';

import { Touchable, type TouchableProps } from './Touchable';

interface IconButtonProps extends Omit<TouchableProps, 'children'> {
  name: IconName;
  size: number;
  color: string;
  accessibilityLabel: string;
}

const SMALLEST_TOUCH_SIZE = 44;

/** An icon button whose touch area extends beyond its layout size. */
export function IconButton({ name, size, color, ...props }: IconButtonProps) {
  const reach = Math.max(0, (SMALLEST_TOUCH_SIZE - size) / 2);
  return (
    <Touchable {...props}>
      <Icon name={name} size={size} color={color} style={{ padding: reach, margin: -reach }} />
    </Touchable>
  );
}
