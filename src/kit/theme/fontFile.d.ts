declare module '*.ttf' {
  /** What the bundler puts in the place of a packaged file. */
  const fontFile: number;
  export default fontFile;
}
