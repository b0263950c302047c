/*
 * Shows the toolbar in its normal, loading and disabled states, with the same texts each time so
 * that only the state differs.
 */
import { ActionToolBar } from '#/kit/buttons/ActionToolBar';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

/**
 * The handlers do nothing, so presses leave no trace in the actions panel.
 */
const sample = { backText: 'back', buttonText: 'send', onBackPress: () => {}, onButtonPress: () => {} };

export const actionToolBar: StoryGroup = {
  title: 'ActionToolBar',
  stories: [
    story('with text', () => <ActionToolBar {...sample} />),
    story('is loading', () => <ActionToolBar {...sample} isLoading />),
    story('is disabled', () => <ActionToolBar {...sample} isDisabled />),
  ],
};
