/*
 * Shows a button whose look can be edited through knobs, and a disabled one. The values typed in
 * the panel come back under the same labels the knobs are declared with.
 */
import { colors } from '#/core/colors';
import { Button } from '#/kit/buttons/Button';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';

/**
 * The type knob yields a plain string, so it is narrowed here: 'wire' stays, anything else becomes
 * 'full'. The disabled button has a recording handler, so a press that got through would appear in
 * the actions panel.
 */
export const button: StoryGroup = {
  title: 'Button',
  alignCenter: true,
  stories: [
    story(
      'with text',
      ({ knobs }) => (
        <Button
          text={knobs.Title}
          disabled={knobs.Disabled}
          color={knobs.Color}
          type={knobs.Type === 'wire' ? 'wire' : 'full'}
        />
      ),
      {
        notes: '<Button text="My button" />',
        knobs: {
          Title: { type: 'text', value: 'Press' },
          Disabled: { type: 'flag', value: false },
          Color: { type: 'color', value: colors.primary },
          Type: { type: 'text', value: 'full', options: { Wire: 'wire', Full: 'full' } },
        },
      },
    ),
    story('is disabled', ({ action }) => (
      <Button text="Button is disabled" disabled onPress={action('clicked-emoji')} />
    )),
  ],
};
