declare module '*.ttf' {
  /** Metro's asset reference. */
  const fontFile: number;
  export default fontFile;
}
