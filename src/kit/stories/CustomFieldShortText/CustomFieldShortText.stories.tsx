/*
 * Shows the short text field with an editable label and error flag.
 */
import { useState } from 'react';

import { CustomFieldShortText } from '#/kit/forms/CustomFieldShortText';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

/**
 * Owns the text, because the field is controlled from outside. Knob changes arrive as new props
 * and leave what was typed in place.
 */
const SampleShortText = (props: { label: string; hasError: boolean }) => {
  const [value, setValue] = useState('');
  return <CustomFieldShortText {...props} value={value} setValue={setValue} />;
};

export const customFieldShortText: StoryGroup = {
  title: 'CustomFieldShortText',
  stories: [
    story('default', ({ knobs }) => <SampleShortText label={knobs.Title} hasError={knobs['Has Error']} />, {
      knobs: { Title: { type: 'text', value: 'Short Text' }, 'Has Error': { type: 'flag', value: false } },
    }),
  ],
};
