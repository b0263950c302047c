/*
 * Shows a switch menu with two items; the first stays selected because `position` is fixed and the
 * handler is empty.
 */
import { Dimensions, StyleSheet } from 'react-native';

import { SwitchMenu } from '#/kit/buttons/SwitchMenu';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';
import { getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { OrientationService } from '#/kit/theme/OrientationService';

/**
 * Measured once when the module loads, so a later rotation or resize doesn't change the menu. Side
 * space counts only in landscape and, like the page padding, is taken off twice, for left and
 * right.
 */
const sideSpace = OrientationService.isLandscape() ? getHorizontalSpace() : 0;
const menuWidth = Dimensions.get('window').width - 2 * metrics.PAGE_PADDING - 2 * sideSpace;

export const switchMenu: StoryGroup = {
  title: 'SwitchMenu',
  stories: [
    story('default', () => (
      <SwitchMenu
        items={['First item', 'Second item']}
        position={0}
        menuWidth={menuWidth}
        onPress={() => {}}
        containerStyle={styles.menu}
      />
    )),
  ],
};

const styles = StyleSheet.create({
  menu: { marginBottom: metrics.GRIDx6, marginHorizontal: metrics.PAGE_PADDING },
});
