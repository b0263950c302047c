/*
 * Shows the progress bar as it looks without any props.
 */
import { ProgressBar } from '#/kit/feedback/ProgressBar';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

export const progressBar: StoryGroup = {
  title: 'ProgressBar',
  stories: [story('default', () => <ProgressBar />)],
};
