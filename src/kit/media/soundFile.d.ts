declare module '*.wav' {
  /** What the bundler puts in the place of a packaged file. */
  const soundFile: number;
  export default soundFile;
}
