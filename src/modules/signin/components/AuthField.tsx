import { InputWithIcon, type InputWithIconProps } from '#/kit/forms/InputWithIcon';
import { useCustomization } from '#/kit/theme/customization';

import { getFieldColor } from '../pageBackground';

/** A field for what has to be typed letter by letter; it stands out from the page in every company's look. */
export function AuthField(props: InputWithIconProps) {
  const backgroundColor = getFieldColor(useCustomization());
  return (
    <InputWithIcon
      autoCapitalize="none"
      autoCorrect={false}
      backgroundContainerColor={backgroundColor}
      accessibilityLabel={props.placeholder}
      {...props}
    />
  );
}
