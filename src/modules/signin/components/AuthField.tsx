import colors from '#/core/colors';
import { InputWithIcon, type InputWithIconProps } from '#/kit/forms/InputWithIcon';
import { useCustomization } from '#/kit/theme/customization';

/** A field for what has to be typed letter by letter; it stands out from the page in every company's look. */
export function AuthField(props: InputWithIconProps) {
  const { customBackgroundType } = useCustomization();
  return (
    <InputWithIcon
      autoCapitalize="none"
      autoCorrect={false}
      backgroundContainerColor={customBackgroundType ? colors.white : colors.polarGrey}
      {...props}
    />
  );
}
