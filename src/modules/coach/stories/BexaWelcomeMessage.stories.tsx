import { type StoryGroup, story } from '#/kit/stories/gallery/story';

import { BexaWelcomeMessageView } from '../components/BexaWelcomeMessage';

export const BexaWelcomeMessageStory: StoryGroup = {
  title: 'BexaWelcomeMessage',
  stories: [
    story('default', () => <BexaWelcomeMessageView firstname="Ada" updateLastBotDateChange={() => {}} />),
  ],
};
