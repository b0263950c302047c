/*
 * Shows the date field with an editable label and error flag, and keeps the chosen date in local
 * state.
 */
import { useState } from 'react';

import { CustomFieldDate } from '#/kit/forms/CustomFieldDate';
import type { DateValue } from '#/kit/forms/DatePicker';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

const SampleDate = (props: { label: string; hasError: boolean }) => {
  // The initializer runs on mount only, so the field starts at the current time and editing a knob
  // keeps the chosen date.
  const [value, setValue] = useState<DateValue>(() => new Date());
  return <CustomFieldDate {...props} value={value} setValue={setValue} />;
};

export const customFieldDate: StoryGroup = {
  title: 'CustomFieldDate',
  stories: [
    story('default', ({ knobs }) => <SampleDate label={knobs.Title} hasError={knobs['Has Error']} />, {
      knobs: { Title: { type: 'text', value: 'Date' }, 'Has Error': { type: 'flag', value: false } },
    }),
  ],
};
