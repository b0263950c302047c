/*
 * Shows a label that `alignSelf` keeps as wide as its content instead of stretched.
 */
import { Label } from '#/kit/images/Label';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

export const label: StoryGroup = {
  title: 'Label',
  stories: [story('default', () => <Label content="Label" containerStyle={{ alignSelf: 'flex-start' }} />)],
};
