/*
 * Shows one card item with a title, a subtitle and two icon labels. The vertical margin is half of
 * a grid step, and pressing the card does nothing.
 */
import { CardItem } from '#/kit/cards/CardItem';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';
import { metrics } from '#/kit/theme/metrics';

export const cardItem: StoryGroup = {
  title: 'CardItem',
  stories: [
    story('default card', () => (
      <CardItem
        title="Title"
        subtitle="subtitle"
        data={[
          { iconName: 'school', text: 'label' },
          { iconName: 'calendar', text: 'label' },
        ]}
        onPress={() => {}}
        containerStyle={{ marginVertical: metrics.GRIDx3 / 2 }}
      />
    )),
  ],
};
