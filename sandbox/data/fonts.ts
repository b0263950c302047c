/** Paths of the openly licensed tenant fonts inside their npm packages. */
export const fonts: Record<string, string> = {
  'open-sans/open-sans-regular.ttf': 'open-sans/400Regular/OpenSans_400Regular.ttf',
  'open-sans/open-sans-bold.ttf': 'open-sans/700Bold/OpenSans_700Bold.ttf',
  'open-sans/open-sans-italic.ttf': 'open-sans/400Regular_Italic/OpenSans_400Regular_Italic.ttf',
  'open-sans/open-sans-light.ttf': 'open-sans/300Light/OpenSans_300Light.ttf',
  'open-sans/open-sans-semi-bold.ttf': 'open-sans/600SemiBold/OpenSans_600SemiBold.ttf',
  'montserrat/montserrat-regular.ttf': 'montserrat/400Regular/Montserrat_400Regular.ttf',
  'montserrat/montserrat-bold.ttf': 'montserrat/700Bold/Montserrat_700Bold.ttf',
  'montserrat/montserrat-italic.ttf': 'montserrat/400Regular_Italic/Montserrat_400Regular_Italic.ttf',
  'montserrat/montserrat-light.ttf': 'montserrat/300Light/Montserrat_300Light.ttf',
  'montserrat/montserrat-medium.ttf': 'montserrat/500Medium/Montserrat_500Medium.ttf',
};
