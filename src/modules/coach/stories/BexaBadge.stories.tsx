import { type StoryGroup, story } from '#/kit/stories/gallery/story';

import { BexaBadgeView } from '../components/BexaBadge';

export const BexaBadgeStory: StoryGroup = {
  title: 'BexaBadge',
  alignCenter: true,
  stories: [
    story('display BexaBadge with no notification', () => <BexaBadgeView />),
    story('display BexaBadge with one notification', () => <BexaBadgeView notificationNumber={1} />),
    story('display BexaBadge with more than one notification', () => (
      <BexaBadgeView notificationNumber={2} />
    )),
  ],
};
