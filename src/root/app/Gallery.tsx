import { StoryGalleryRoot } from '#/kit/stories/StoryGalleryRoot';
import { BexaBadgeStory } from '#/modules/coach/stories/BexaBadge.stories';
import { BexaWelcomeMessageStory } from '#/modules/coach/stories/BexaWelcomeMessage.stories';

const featureGroups = [BexaBadgeStory, BexaWelcomeMessageStory];

export const Gallery = () => <StoryGalleryRoot featureGroups={featureGroups} />;
