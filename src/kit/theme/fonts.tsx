import type { ComponentType, RefAttributes } from 'react';
import type { TextStyle } from 'react-native';

import { appCustomization } from '#/core/config/appCustomization';
import { useAppSelector } from '#/core/store/hooks';
import { device } from '#/platform/device';

import { fontSelector } from './customization';
import { loadFace } from './faceLoader';
import { type FontWeightName, remoteFonts } from './remoteFonts';

export type FontStyles = Record<FontWeightName, TextStyle>;

/** Maps a face name to its URL or bundled file. */
export type FontFaceMap = Record<string, string | number>;

const WEIGHT_NAMES: FontWeightName[] = ['regular', 'bold', 'italic', 'light', 'medium'];

const SYSTEM_FONT_STYLES: FontStyles = {
  light: { fontWeight: '300' },
  regular: { fontWeight: '400' },
  italic: { fontWeight: '400', fontStyle: 'italic' },
  medium: { fontWeight: '500' },
  bold: { fontWeight: '700' },
};

const loadedFaces = new Set<string>();

const getFaceName = (family: string, weight: FontWeightName) => `${family}-font-${weight}`;

export const getDefaultFont = (): string => appCustomization.ui.defaultFontFamily;

export const isFontLoaded = (family: string): boolean =>
  WEIGHT_NAMES.every(weight => loadedFaces.has(getFaceName(family, weight)));

/** The five faces of a family; none for a family that is not on the list. */
export function getFaceMap(family: string): FontFaceMap {
  const urls = remoteFonts[family];
  if (!urls) return {};
  return Object.fromEntries(WEIGHT_NAMES.map(weight => [getFaceName(family, weight), urls[weight]]));
}

/** Loads each face separately, so one broken file doesn't affect the others. Never throws. */
export async function loadFonts(faces: FontFaceMap): Promise<void> {
  await Promise.all(
    Object.entries(faces).map(async ([name, source]) => {
      try {
        await loadFace(name, source);
        loadedFaces.add(name);
      } catch (error) {
        console.warn(error);
      }
    }),
  );
}

export async function loadFont(family: string): Promise<void> {
  if (!family || isFontLoaded(family)) return;
  if (!remoteFonts[family]) {
    console.warn(new Error(`Font ${family} not found`));
    return;
  }
  await loadFonts(getFaceMap(family));
}

/**
 * Weight and style come from the font file. Devices fall back to the system font for missing glyphs; browsers
 * need an explicit fallback, and a weight for it.
 */
function createFontStyles(family: string): FontStyles {
  const getFace = (weight: FontWeightName): TextStyle => {
    const name = getFaceName(family, weight);
    if (device.system !== 'web') return { fontFamily: name, fontWeight: '400' };
    return { fontFamily: `${name}, System`, fontWeight: SYSTEM_FONT_STYLES[weight].fontWeight };
  };
  return {
    regular: getFace('regular'),
    bold: getFace('bold'),
    italic: { ...getFace('italic'), fontStyle: 'normal' },
    light: getFace('light'),
    medium: getFace('medium'),
  };
}

const familyStyles = Object.fromEntries(
  Object.keys(remoteFonts).map(family => [family, createFontStyles(family)]),
);

const useLoadedFamily = () => [useAppSelector(fontSelector), getDefaultFont()].find(isFontLoaded);

export function useFontStyles(): FontStyles {
  const family = useLoadedFamily();
  return (family && familyStyles[family]) || SYSTEM_FONT_STYLES;
}

/** The files of the current font, for a web view, which can't use the fonts that the app has loaded. */
export function useFontUrls() {
  const family = useLoadedFamily();
  return family ? remoteFonts[family] : undefined;
}

export function withFonts<P extends object>(Component: ComponentType<P & { fonts: FontStyles }>) {
  return function WithFonts(props: P & RefAttributes<unknown>) {
    return <Component {...props} fonts={useFontStyles()} />;
  };
}
