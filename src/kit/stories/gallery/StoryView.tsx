/*
 * Shows one story above a tabbed panel with its recorded actions, knobs and notes. Edited knob
 * values are kept here and passed into the story, which renders again with them. Handlers made by
 * `action` flow the other way and add their name to the list of calls. The state is set up on
 * mount only, so the parent has to remount this component to show a different story.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { ScrollView } from '#/kit/lists/ScrollView';
import { CenterView } from '#/kit/stories/CenterView';
import { type StoryAddon, storyAddons } from '#/kit/stories/storyAddons';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import { KNOB_HEIGHT, KnobField } from './KnobField';
import type { Story } from './story';

interface StoryViewProps {
  story: Story;
  alignCenter?: boolean;
}

/**
 * Reduces the knobs to their start values: a Title knob with value 'Press' becomes `{ Title:
 * 'Press' }`.
 */
const defaultValues = (story: Story) =>
  Object.fromEntries(Object.entries(story.knobs).map(([label, { value }]) => [label, value]));

export function StoryView({ story, alignCenter }: StoryViewProps) {
  const { primary } = useColors();
  const [panel, setPanel] = useState<StoryAddon>('Knobs');
  const [values, setValues] = useState(() => defaultValues(story));
  const [calls, setCalls] = useState<string[]>([]);

  // Takes the name first and returns the handler, so a story calls it while rendering and the
  // press only records. The newest call goes to the front.
  const action = (name: string) => () => setCalls(current => [name, ...current]);

  // All three panels are built on each render, though just one is shown. Calls are keyed by age:
  // three calls have keys 3, 2, 1, and a fourth gets 4 while the others keep theirs. For knob
  // values `??` matters, because `||` would turn an unticked flag or a cleared text back into the
  // default.
  const panels: Record<StoryAddon, ReactNode[]> = {
    Actions: calls.map((name, index) => <ThemedText key={calls.length - index}>{name}</ThemedText>),
    Knobs: Object.entries(story.knobs).map(([label, knob]) => (
      <KnobField
        key={label}
        label={label}
        knob={knob}
        value={values[label] ?? knob.value}
        onChange={value => setValues(current => ({ ...current, [label]: value }))}
      />
    )),
    Notes: story.notes ? [<ThemedText key="notes">{story.notes}</ThemedText>] : [],
  };
  // An empty list here leads to the placeholder, such as "No notes".
  const content = panels[panel];

  return (
    <View style={styles.screen}>
      <CenterView alignCenter={alignCenter}>
        <story.component knobs={values} action={action} />
      </CenterView>
      <View role="tablist" style={styles.tabs}>
        {storyAddons.map(name => (
          <Touchable
            key={name}
            role="tab"
            aria-selected={name === panel}
            onPress={() => setPanel(name)}
            style={styles.tab}
          >
            <ThemedText
              weight={name === panel ? 'bold' : 'regular'}
              color={name === panel ? primary : colors.ravenGrey}
            >
              {name}
            </ThemedText>
          </Touchable>
        ))}
      </View>
      <ScrollView style={styles.panel} contentContainerStyle={styles.panelContent}>
        {content.length > 0 ? (
          content
        ) : (
          <ThemedText color={colors.baliHaiGrey}>{`No ${panel.toLowerCase()}`}</ThemedText>
        )}
      </ScrollView>
    </View>
  );
}

/**
 * The panel keeps a fixed height of four knob rows plus its bottom padding, and longer content
 * scrolls. The story above takes the remaining space, so switching tabs doesn't move it.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  tabs: {
    flexDirection: 'row',
    borderTopWidth: 1,
    borderColor: colors.catskillWhite,
    backgroundColor: colors.white,
  },
  tab: { paddingHorizontal: metrics.GRIDx4, height: 44, justifyContent: 'center' },
  panel: { height: 4 * KNOB_HEIGHT + metrics.GRIDx2, flexGrow: 0, backgroundColor: colors.white },
  panelContent: { paddingHorizontal: metrics.GRIDx4, paddingBottom: metrics.GRIDx2 },
});
