/*
 * Shows the header with a title alone and with a button on its right side.
 */
import { colors } from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { Header } from '#/kit/headers/Header';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';
import { commonStyles } from '#/kit/theme/commonStyles';
import { Icon } from '#/kit/theme/Icon';

/**
 * An element rather than a component: it is created once when the module loads and handed to the
 * header as it is.
 */
const bell = (
  <Touchable accessibilityLabel="Notifications" onPress={() => {}} style={commonStyles.headerRight}>
    <Icon name="notif" size={20} color={colors.baliHaiGrey} />
  </Touchable>
);

export const header: StoryGroup = {
  title: 'Header',
  stories: [
    story('default', () => <Header title="Header" />),
    story('with right button', () => <Header title="Header" headerRight={bell} />),
  ],
};
