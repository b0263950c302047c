import { actionToolBar } from './ActionToolBar/ActionToolBar.stories';
import { avatar } from './Avatar/Avatar.stories';
import { button } from './Button/Button.stories';
import { card } from './Card/Card.stories';
import { cardItem } from './CardItem/CardItem.stories';
import { checkboxWithLabel } from './CheckBoxWithLabel/CheckBoxWithLabel.stories';
import { customFieldDate } from './CustomFieldDate/CustomFieldDate.stories';
import { customFieldDropdown } from './CustomFieldDropdown/CustomFieldDropdown.stories';
import { customFieldShortText } from './CustomFieldShortText/CustomFieldShortText.stories';
import { formInput } from './FormInput/FormInput.stories';
import type { StoryGroup } from './gallery/story';
import { header } from './Header/Header.stories';
import { htmlView } from './HTMLView/HTMLView.stories';
import { iconLink } from './IconLink/IconLink.stories';
import { label } from './Label/Label.stories';
import { loader } from './Loader/Loader.stories';
import { overlayLoader } from './OverlayLoader/OverlayLoader.stories';
import { progressBar } from './ProgressBar/ProgressBar.stories';
import { switchMenu } from './SwitchMenu/SwitchMenu.stories';

/** All story groups in order. Feature groups go between the basic components and the loaders. */
export const loadStories = (featureGroups: readonly StoryGroup[] = []): readonly StoryGroup[] => [
  actionToolBar,
  avatar,
  button,
  card,
  cardItem,
  checkboxWithLabel,
  customFieldDate,
  customFieldDropdown,
  customFieldShortText,
  formInput,
  header,
  iconLink,
  label,
  ...featureGroups,
  loader,
  overlayLoader,
  progressBar,
  switchMenu,
  htmlView,
];
