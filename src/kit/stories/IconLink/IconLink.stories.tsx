/*
 * Shows the icon link bare and inside a card-like container with padding of its own.
 */
import { IconLink } from '#/kit/buttons/IconLink';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';

/**
 * `as const` keeps `iconName` a literal type instead of widening it to string.
 */
const sample = { title: 'Title', iconName: 'download-2' } as const;

export const iconLink: StoryGroup = {
  title: 'IconLink',
  stories: [
    story('default', () => <IconLink {...sample} />),
    story('with a card container', () => (
      <IconLink {...sample} containerStyle={[commonStyles.card, { padding: metrics.GRIDx3 }]} />
    )),
  ],
};
