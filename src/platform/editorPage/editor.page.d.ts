/** The text of editor.page.js; see scripts/pageScripts.js. */
export const source: string;
