/** The HTML document of the rich-text editor, downloaded when it is first needed. */
export const loadEditorPage = async () => (await import('./page')).editorPage;
