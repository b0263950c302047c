import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import colors from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { Header } from '#/kit/headers/Header';
import type { StoryGroup } from '#/kit/stories/gallery/story';
import { StoryView } from '#/kit/stories/gallery/StoryView';
import { loadStories } from '#/kit/stories/storyLoader';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { FontsLoader } from '#/kit/theme/FontsLoader';
import { Icon } from '#/kit/theme/Icon';
import metrics from '#/kit/theme/metrics';
import { address } from '#/platform/address';
import { keyValueStorage } from '#/platform/keyValueStorage';

const STORAGE_KEY = 'gallery/story';
const WIDTH_WITH_LIST = 800;

const pathOf = (group: StoryGroup, index: number) => `${group.title}/${group.stories[index]?.name}`;

/** In a browser a story has an address: `/?story=Button/with text`. */
const readAddress = () =>
  new URLSearchParams((address.current() ?? '').split('?')[1]).get('story') ?? undefined;

const useShownStory = (groups: readonly StoryGroup[]) => {
  const [path, setPath] = useState(readAddress);

  useEffect(() => {
    if (path) void keyValueStorage.setItem(STORAGE_KEY, path);
    else void keyValueStorage.getItem(STORAGE_KEY).then(stored => stored && setPath(stored));
  }, [path]);

  const all = groups.flatMap(group =>
    group.stories.map((story, index) => ({ group, story, path: pathOf(group, index) })),
  );
  return { all, shown: all.find(entry => entry.path === path) ?? all[0], show: setPath };
};

type Props = {
  /** Groups of components that belong to a feature. */
  featureGroups?: readonly StoryGroup[];
};

/** Browses the kit's components; a playground build shows it in place of the application. */
const StoryGalleryRoot = ({ featureGroups = [] }: Props) => {
  const { primary } = useColors();
  const [groups] = useState(() => loadStories(featureGroups));
  const { all, shown, show } = useShownStory(groups);
  const [isListOpen, setIsListOpen] = useState(false);
  const hasRoomForList = useWindowDimensions().width >= WIDTH_WITH_LIST;

  const list = (
    <ScrollView style={[styles.list, hasRoomForList && styles.listAtSide]}>
      {groups.map(group => (
        <View key={group.title} style={styles.group}>
          <ThemedText weight="bold" role="heading">
            {group.title}
          </ThemedText>
          {all
            .filter(entry => entry.group === group)
            .map(({ path, story }) => (
              <Touchable
                key={path}
                style={styles.entry}
                onPress={() => {
                  show(path);
                  setIsListOpen(false);
                }}
              >
                <ThemedText color={path === shown?.path ? primary : colors.ravenGrey}>
                  {story.name}
                </ThemedText>
              </Touchable>
            ))}
        </View>
      ))}
    </ScrollView>
  );

  const menuButton = !hasRoomForList && (
    <Touchable
      accessibilityLabel="Stories"
      onPress={() => setIsListOpen(isOpen => !isOpen)}
      style={styles.menuButton}
    >
      <Icon name={isListOpen ? 'fail' : 'menu'} size={20} color={colors.text} />
    </Touchable>
  );

  return (
    <FontsLoader>
      <Header title={shown && `${shown.group.title}: ${shown.story.name}`} headerLeft={menuButton} />
      <View style={styles.body}>
        {(hasRoomForList || isListOpen) && list}
        {shown && !(isListOpen && !hasRoomForList) && (
          <StoryView key={shown.path} story={shown.story} alignCenter={shown.group.alignCenter} />
        )}
      </View>
    </FontsLoader>
  );
};

export default StoryGalleryRoot;

const styles = StyleSheet.create({
  body: { flex: 1, flexDirection: 'row' },
  list: { flex: 1, padding: metrics.PAGE_PADDING, backgroundColor: colors.white },
  listAtSide: { flexGrow: 0, flexBasis: 260, borderEndWidth: 1, borderColor: colors.catskillWhite },
  group: { marginBottom: metrics.GRIDx4 },
  entry: { minHeight: 36, justifyContent: 'center' },
  menuButton: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
