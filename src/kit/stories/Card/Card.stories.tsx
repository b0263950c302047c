/*
 * Shows the same card around a short and a long text, to compare how its height follows the
 * content. Both stories go through one sample component, so title, margins and handler are equal
 * and only the text differs.
 */
import { StyleSheet } from 'react-native';

import { Card } from '#/kit/cards/Card';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

/**
 * Joined from pieces without line breaks, so the text wraps only where the card's width makes it.
 */
const LOREM_IPSUM =
  'Lorem ipsum dolor sit amet, consectetur adipiscing elit, sed do eiusmod tempor incididunt ut labore et ' +
  'dolore magna aliqua. Ut enim ad minim veniam, quis nostrud exercitation ullamco laboris nisi ut aliquip ex ' +
  'ea commodo consequat. Duis aute irure dolor in reprehenderit in voluptate velit esse cillum dolore eu fugiat ' +
  'nulla pariatur. Excepteur sint occaecat cupidatat non proident, sunt in culpa qui officia deserunt mollit ' +
  'anim id est laborum.';

/**
 * Reads `styles` from further down, which works because it renders only after the whole module has
 * run.
 */
const SampleCard = ({ text }: { text: string }) => (
  <Card title="My title" onPress={() => {}}>
    <ThemedText useDefaultLineHeight style={styles.content}>
      {text}
    </ThemedText>
  </Card>
);

export const card: StoryGroup = {
  title: 'Card',
  stories: [
    story('wrap content', () => <SampleCard text="Loren Ipsun" />),
    story('wrap content with long text', () => <SampleCard text={LOREM_IPSUM} />),
  ],
};

const styles = StyleSheet.create({
  content: { marginHorizontal: metrics.CARD_PADDING, marginVertical: metrics.GRIDx1 },
});
