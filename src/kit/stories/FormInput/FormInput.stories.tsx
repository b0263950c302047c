/*
 * Shows the form input without any props, as it looks by default.
 */
import { FormInput } from '#/kit/forms/FormInput';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

export const formInput: StoryGroup = {
  title: 'FormInput',
  stories: [story('regular input', () => <FormInput />)],
};
