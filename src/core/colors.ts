import { processColor } from 'react-native';

import { appCustomization } from '#/core/config/appCustomization';

const toHex = (channel: number) => {
  const level = Math.round(Math.min(Math.max(channel, 0), 1) * 255);
  return level.toString(16).padStart(2, '0');
};

/**
 * Keeps hue and saturation and raises lightness by `amount` tenths of its value. Black has no lightness, so
 * it gains `amount` hundredths.
 */
export const lightenColor = (color: string, amount = 5): string => {
  const value = processColor(color);
  if (typeof value !== 'number') {
    console.warn('lightenColor: invalid color', color);
    return color;
  }
  const channels = [(value >> 16) & 255, (value >> 8) & 255, value & 255].map(channel => channel / 255);
  const lightness = (Math.max(...channels) + Math.min(...channels)) / 2;
  const lighter = lightness === 0 ? amount / 100 : lightness * (1 + amount / 10);
  // The chroma range at a given lightness.
  const getSpread = (level: number) => 1 - Math.abs(2 * level - 1);
  const growth = getSpread(lightness) === 0 ? 0 : getSpread(lighter) / getSpread(lightness);
  return `#${channels.map(channel => toHex(lighter + (channel - lightness) * growth)).join('')}`;
};

export const colors = {
  primary: appCustomization.ui.colors.primary,
  text: '#32325d',
  heatherGrey: '#b2bbcb',
  baliHaiGrey: '#8898AA',
  ravenGrey: '#6D757D',
  /** Grey text on `polarGrey`, where `ravenGrey` falls short of 4.5:1. */
  slateGrey: '#626A73',
  polarGrey: '#f2f7fc',
  catskillWhite: '#E1EBF0',
  whisperWhite: '#e5e5e5',
  white: '#fff',
  red: '#dc3545',
  green: '#66BB6A',
  purple: '#aa66cc',
  orange: '#ff8800',
  blue: '#4285F4',
  yellowOrange: '#fda73f',
  cadetBlue: '#B3B3C3',
  pistachio: '#83c86b',
  greyChateau: '#A7A7AA',
  deepSkyBlue: '#005cff',
  bittersweet: '#f26b5b',
  divider: '#E1EBF0',
  black: '#000000',
  separator: '#EAECF2',
  transparent: '#00000000',
};
export const systemColors = {
  loadingTransparentBackground: 'rgba(0,0,0,0.3)',
  alert: {
    info: { background: '#ddf6ff', primary: '#1796c1' },
    success: { background: 'rgba(239, 250, 236, 0.95)', primary: '#0fbd20' },
    error: { background: 'rgba(253, 239, 237, 0.95)', primary: '#ee321a' },
  },
  chat: {
    messages: {
      my_messages_background: lightenColor(colors.primary, 20),
      other_messages_background: colors.polarGrey,
    },
  },
};

/** The backdrop of drawers and dialogs. */
export const OVERLAY_COLOR = '#32325d';

const avatarColors = [
  '#B71C1C',
  '#880E4F',
  '#4A148C',
  '#311B92',
  '#1A237E',
  '#0D47A1',
  '#01579B',
  '#006064',
  '#004D40',
  '#1B5E20',
  '#33691E',
  '#827717',
  '#F57F17',
  '#FF6F00',
  '#E65100',
  '#BF360C',
  '#3E2723',
  '#263238',
] as const;

/** The position in the Latin alphabet; 0 for anything that is not in it. */
const getLetterValue = (letter: string) =>
  Math.max('abcdefghijklmnopqrstuvwxyz'.indexOf(letter.toLowerCase()), 0);

/** The background of a person's avatar. */
export const getColorByInitials = (first: string, second: string): string =>
  avatarColors[(getLetterValue(first) + getLetterValue(second)) % avatarColors.length] ?? avatarColors[0];
