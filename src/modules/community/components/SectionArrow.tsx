import { isRTLMode } from '#/core/i18n/locales';
import { commonStyles } from '#/kit/theme/commonStyles';
import { Icon } from '#/kit/theme/Icon';

export const ICON_SIZE = 10;

/** Marks a section as expanded or collapsed. */
export const SectionArrow = ({ isOpen }: { isOpen: boolean }) => (
  <Icon
    name={isOpen ? 'arrow-down' : 'arrow-left-2'}
    size={ICON_SIZE}
    style={isRTLMode() && commonStyles.mirrored}
  />
);
