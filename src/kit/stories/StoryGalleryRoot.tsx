/*
 * Lists the stories of all groups and shows one of them at a time. The groups are loaded once and
 * flattened into entries with a path each; the current path decides which entry is shown. That
 * path comes from the address, or else from storage, and changes when an entry in the list is
 * pressed. The header names the shown story and switches between it and the list.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { Header } from '#/kit/headers/Header';
import { ScrollView } from '#/kit/lists/ScrollView';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { FontsLoader } from '#/kit/theme/FontsLoader';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { address } from '#/platform/address';
import { keyValueStorage } from '#/platform/keyValueStorage';

import type { StoryGroup } from './gallery/story';
import { StoryView } from './gallery/StoryView';
import { loadStories } from './storyLoader';

const STORAGE_KEY = 'gallery/story';

/**
 * The second story of the Button group gives 'Button/is disabled'. Titles and names together must
 * be unique, since a lookup by path returns the first match. Renaming either one makes stored
 * paths and links miss.
 */
const pathOf = (group: StoryGroup, index: number) => `${group.title}/${group.stories[index]?.name}`;

/** In the browser each story has a URL: `/?story=Button/with text`. */
const readAddress = () =>
  new URLSearchParams((address.current() ?? '').split('?')[1]).get('story') ?? undefined;

/**
 * Holds the path of the shown story. A path that matches no entry falls back to the first story,
 * and `shown` is undefined only when there are no stories.
 */
function useShownStory(groups: readonly StoryGroup[]) {
  const [path, setPath] = useState(readAddress);

  useEffect(() => {
    // A path from the address wins and is saved at once. Storage is read only while there is no
    // path; a stored one then sets the state, and the effect runs again and saves it.
    if (path) void keyValueStorage.setItem(STORAGE_KEY, path);
    else void keyValueStorage.getItem(STORAGE_KEY).then(stored => stored && setPath(stored));
  }, [path]);

  const all = groups.flatMap(group =>
    group.stories.map((story, index) => ({ group, story, path: pathOf(group, index) })),
  );
  return { all, shown: all.find(entry => entry.path === path) ?? all[0], show: setPath };
}

interface StoryGalleryRootProps {
  /** Groups of components that belong to a feature. */
  featureGroups?: readonly StoryGroup[];
}

/**
 * The component gallery, shown instead of the app in a playground build. The story list overlays the story,
 * because components size themselves to the full window width.
 */
export function StoryGalleryRoot({ featureGroups = [] }: StoryGalleryRootProps) {
  const { primary } = useColors();
  // The initializer runs on mount only, so later changes to `featureGroups` have no effect.
  const [groups] = useState(() => loadStories(featureGroups));
  const { all, shown, show } = useShownStory(groups);
  const [isListOpen, setIsListOpen] = useState(false);

  const choose = (path: string) => {
    show(path);
    setIsListOpen(false);
  };
  // Entries are matched to their group by identity, which holds because they were built from the
  // same `groups` array.
  const list = (
    <ScrollView style={styles.list} contentContainerStyle={styles.groups}>
      {groups.map(group => (
        <View key={group.title} style={styles.group}>
          <ThemedText weight="bold" role="heading">
            {group.title}
          </ThemedText>
          {all
            .filter(entry => entry.group === group)
            .map(({ path, story }) => (
              <Touchable key={path} style={styles.entry} onPress={() => choose(path)}>
                <ThemedText useDefaultLineHeight color={path === shown?.path ? primary : colors.ravenGrey}>
                  {story.name}
                </ThemedText>
              </Touchable>
            ))}
        </View>
      ))}
    </ScrollView>
  );

  // The key gives each story its own StoryView, so knob values and recorded calls start afresh
  // when another is chosen. Opening the list unmounts the story too, with the same result.
  return (
    <FontsLoader>
      <Header
        title={isListOpen ? 'Stories' : shown && `${shown.group.title}: ${shown.story.name}`}
        headerLeft={
          <Touchable
            accessibilityLabel="Stories"
            aria-expanded={isListOpen}
            onPress={() => setIsListOpen(!isListOpen)}
            style={styles.menuButton}
          >
            <Icon name={isListOpen ? 'fail' : 'menu'} size={20} color={colors.text} />
          </Touchable>
        }
      />
      {isListOpen
        ? list
        : shown && <StoryView key={shown.path} story={shown.story} alignCenter={shown.group.alignCenter} />}
    </FontsLoader>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1, backgroundColor: colors.white },
  groups: { flexDirection: 'row', flexWrap: 'wrap', padding: metrics.PAGE_PADDING, gap: metrics.GRIDx4 },
  group: { width: 210 },
  entry: { minHeight: 36, justifyContent: 'center', paddingVertical: metrics.GRIDx1 },
  menuButton: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
