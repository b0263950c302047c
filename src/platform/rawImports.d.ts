/** The text of a package's file; see scripts/rawImports.js. */
declare module '*?raw' {
  const text: string;
  export default text;
}
