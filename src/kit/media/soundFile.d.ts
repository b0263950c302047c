declare module '*.wav' {
  /** Metro's asset reference. */
  const soundFile: number;
  export default soundFile;
}
