export const deviceLocale = () => navigator.language;

export const declareLocale = (locale: string) => {
  document.documentElement.lang = locale;
};
