/*
 * Shows the loader with its default look, without any props.
 */
import { Loader } from '#/kit/feedback/Loader';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

export const loader: StoryGroup = {
  title: 'Loader',
  stories: [story('default', () => <Loader />)],
};
