/*
 * Shows the overlay loader switched on for as long as the story is open.
 */
import { OverlayLoader } from '#/kit/overlays/OverlayLoader';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

export const overlayLoader: StoryGroup = {
  title: 'OverlayLoader',
  stories: [story('default', () => <OverlayLoader show />)],
};
