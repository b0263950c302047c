/*
 * Shows the checkbox in both states. Each story fixes `selected`, and the handler is empty, so
 * pressing doesn't toggle it.
 */
import { CheckboxWithLabel } from '#/kit/forms/CheckboxWithLabel';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

const sample = { size: 25, label: 'Label', onPress: () => {} };

export const checkboxWithLabel: StoryGroup = {
  title: 'CheckboxWithLabel',
  stories: [
    story('checkbox unticked', () => <CheckboxWithLabel {...sample} selected={false} />),
    story('checkbox ticked', () => <CheckboxWithLabel {...sample} selected />),
  ],
};
