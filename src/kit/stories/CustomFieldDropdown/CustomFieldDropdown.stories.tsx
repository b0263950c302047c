/*
 * Shows the dropdown with an editable label and error flag. The wrapper holds the selected value,
 * since the field takes both the value and its setter as props.
 */
import { useState } from 'react';

import { CustomFieldDropdown } from '#/kit/forms/CustomFieldDropdown';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

/**
 * Kept outside the component, so each render passes the same array.
 */
const options = [
  { value: '', label: 'Language' },
  { value: '1', label: 'Brazil' },
];

const SampleDropdown = (props: { label: string; hasError: boolean }) => {
  const [value, setValue] = useState('');
  return <CustomFieldDropdown {...props} options={options} value={value} setValue={setValue} />;
};

export const customFieldDropdown: StoryGroup = {
  title: 'CustomFieldDropdown',
  stories: [
    story('default', ({ knobs }) => <SampleDropdown label={knobs.Title} hasError={knobs['Has Error']} />, {
      knobs: { Title: { type: 'text', value: 'Dropdown' }, 'Has Error': { type: 'flag', value: false } },
    }),
  ],
};
