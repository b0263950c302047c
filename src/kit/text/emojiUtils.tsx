import { Image } from 'react-native';

import { settings } from '#/core/config/settings';

import { TextPart } from './ThemedText';

const SINGLE_EMOJI =
  /^(?:\p{Extended_Pictographic}[\u{1F3FB}-\u{1F3FF}]?|[\u{1F1E6}-\u{1F1FF}]{2}|[#*\d]\u20E3)$/u;

// The variation selector that picks the colour emoji over the text form.
const EMOJI_PRESENTATION = '\uFE0F';

const KEYCAP = '\u20E3';

function getEmoji(code: string): string | null {
  const points = code.split('-').map(point => Number.parseInt(point, 16));
  if (!points.every(point => point <= 0x10ffff)) return null;
  const emoji = points.map(point => String.fromCodePoint(point)).join('');
  if (!SINGLE_EMOJI.test(emoji)) return null;
  const [character, addition = ''] = emoji;
  return addition && addition !== KEYCAP ? emoji : character + EMOJI_PRESENTATION + addition;
}

export const emojiUtils = {
  /** Renders a code such as "1f600" as a character, or as an image if not every system has it. */
  codeToComponent(code: string, key: string | number) {
    const emoji = getEmoji(code);
    if (emoji) return <TextPart key={key}>{emoji}</TextPart>;
    const uri = `${settings.emojiImagesUrl}/ajax/libs/emojione/2.0.1/assets/png/${code}.png`;
    return <Image key={key} source={{ uri }} style={{ width: 14, height: 14 }} resizeMode="contain" />;
  },
};
