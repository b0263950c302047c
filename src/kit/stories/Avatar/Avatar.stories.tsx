/*
 * Shows the avatar of one person with a photo and without, the second by leaving out `imageUrl`.
 */
import { Asset } from 'expo-asset';

import { Avatar } from '#/kit/images/Avatar';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

/**
 * Turns the bundled picture into a URI string, once, when the module loads.
 */
const portrait = Asset.fromModule(require('#/images/illu/bexa.png')).uri;

const person = { width: 120, firstName: 'Ada', lastName: 'Lindqvist' };

export const avatar: StoryGroup = {
  title: 'Avatar',
  alignCenter: true,
  stories: [
    story('display avatar', () => <Avatar {...person} imageUrl={portrait} />),
    story('display when theres no photo', () => <Avatar {...person} />),
  ],
};
