import { editorPage } from './page';

/** The HTML document of the rich-text editor, for a web view. */
export const loadEditorPage = async () => editorPage;
