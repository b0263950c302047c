/** The text of runtime.page.js; see scripts/pageScripts.js. */
export const source: string;
