import { InputWithIcon, type InputWithIconProps } from '#/kit/forms/InputWithIcon';
import { useCustomization } from '#/kit/theme/customization';

import { getFieldColor } from '../pageBackground';

/** A field without autocorrection that contrasts with every company's background. */
export function AuthField(props: InputWithIconProps) {
  const backgroundColor = getFieldColor(useCustomization());
  return (
    <InputWithIcon
      asTyped
      backgroundContainerColor={backgroundColor}
      accessibilityLabel={props.placeholder}
      {...props}
    />
  );
}
