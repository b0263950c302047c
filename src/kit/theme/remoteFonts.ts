import { settings } from '#/core/config/settings';

export type FontWeightName = 'regular' | 'bold' | 'italic' | 'light' | 'medium';
type FontFaceUrls = Record<FontWeightName, string>;

const family = (
  folder: string,
  regular: string,
  bold: string,
  italic: string,
  light: string,
  medium: string,
): FontFaceUrls => {
  const getUrl = (file: string) => `${settings.staticFilesUrl}/fonts/${folder}/${file}`;
  return {
    regular: getUrl(regular),
    bold: getUrl(bold),
    italic: getUrl(italic),
    light: getUrl(light),
    medium: getUrl(medium),
  };
};

/** The font families a company can choose. Weights without their own file reuse another. */
export const remoteFonts: Partial<Record<string, FontFaceUrls>> = {
  arial: family('arial', 'arial.ttf', 'arial-bold.ttf', 'arial-italic.ttf', 'arial.ttf', 'arial-bold.ttf'),
  arial_narrow: family(
    'arial-narrow',
    'arial-narrow.ttf',
    'arial-narrow-bold.ttf',
    'arial-narrow-italic.ttf',
    'arial-narrow.ttf',
    'arial-narrow-bold.ttf',
  ),
  corvelle: family(
    'corvelle',
    'corvelle-read-regular.ttf',
    'corvelle-read-bold.ttf',
    'corvelle-read-italic.ttf',
    'corvelle-read-light.ttf',
    'corvelle-read-medium.ttf',
  ),
  fira_sans: family(
    'fira-sans',
    'fira-sans-regular.ttf',
    'fira-sans-bold.ttf',
    'fira-sans-italic.ttf',
    'fira-sans-light.ttf',
    'fira-sans-medium.ttf',
  ),
  gill_sans: family(
    'gill-sans',
    'gill-sans.ttf',
    'gill-sans-bold.ttf',
    'gill-sans.ttf',
    'gill-sans.ttf',
    'gill-sans-semi-bold.ttf',
  ),
  gilroy: family(
    'gilroy',
    'gilroy-regular.ttf',
    'gilroy-bold.ttf',
    'gilroy-regular-italic.ttf',
    'gilroy-light.ttf',
    'gilroy-medium.ttf',
  ),
  lato: family(
    'lato',
    'lato-regular.ttf',
    'lato-bold.ttf',
    'lato-italic.ttf',
    'lato-light.ttf',
    'lato-semi-bold.ttf',
  ),
  lorvique: family(
    'lorvique',
    'lorvique-regular.ttf',
    'lorvique-bold.ttf',
    'lorvique-italic.ttf',
    'lorvique-light.ttf',
    'lorvique-bold.ttf',
  ),
  montserrat: family(
    'montserrat',
    'montserrat-regular.ttf',
    'montserrat-bold.ttf',
    'montserrat-italic.ttf',
    'montserrat-light.ttf',
    'montserrat-medium.ttf',
  ),
  open_sans: family(
    'open-sans',
    'open-sans-regular.ttf',
    'open-sans-bold.ttf',
    'open-sans-italic.ttf',
    'open-sans-light.ttf',
    'open-sans-semi-bold.ttf',
  ),
  quicksand: family(
    'quicksand',
    'quicksand-regular.ttf',
    'quicksand-bold.ttf',
    'quicksand-italic.ttf',
    'quicksand-light.ttf',
    'quicksand-medium.ttf',
  ),
  roboto_condensed: family(
    'roboto-condensed',
    'roboto-condensed-regular.ttf',
    'roboto-condensed-bold.ttf',
    'roboto-condensed-italic.ttf',
    'roboto-condensed-regular.ttf',
    'roboto-condensed-bold.ttf',
  ),
  univers_lt_std: family(
    'univers-lt-std',
    'univers-lt-std-regular.otf',
    'univers-lt-std-bold.otf',
    'univers-lt-std-light.otf',
    'univers-lt-std-light.otf',
    'univers-lt-std-bold.otf',
  ),
  verdana: family(
    'verdana',
    'verdana.ttf',
    'verdana-bold.ttf',
    'verdana-italic.ttf',
    'verdana.ttf',
    'verdana-bold.ttf',
  ),
};
