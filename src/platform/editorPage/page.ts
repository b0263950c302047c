import purifySource from 'dompurify/dist/purify.min.js?raw';
import squireSource from 'squire-rte/dist/squire.js?raw';

import { source as editorSource } from './editor.page';
import { LABELS } from './labels';

const STYLE = `
  html, body { height: 100%; margin: 0; }
  body {
    display: flex; flex-direction: column; background: #fff; color: #32325d;
    font: 16px/1.4 Company, -apple-system, system-ui, Roboto, sans-serif;
  }
  #toolbar, #palette { display: flex; flex: none; flex-wrap: wrap; border-bottom: 1px solid #e1ebf0; }
  #palette:empty { display: none; }
  button {
    display: flex; align-items: center; justify-content: center; width: 44px; height: 44px; padding: 0;
    border: 0; background: none; color: inherit; font: inherit; font-size: 18px; cursor: pointer;
  }
  #toolbar button { flex: 1 1 0; max-width: 48px; }
  button[aria-pressed='true'] { background: #e1ebf0; }
  svg { width: 20px; fill: none; stroke: currentColor; stroke-width: 1.5; stroke-linecap: round; }
  .swatch { width: 24px; height: 24px; border-radius: 50%; }
  #editor { flex: 1; min-height: 0; padding: 4px 15px; overflow: auto; outline: 0; overflow-wrap: anywhere; }
  #editor p, #editor ol, #editor ul { margin: 8px 0; }
  #editor p { unicode-bidi: plaintext; }
  #editor img, #editor video { max-width: 100%; }
  #editor img[data-frame] {
    width: 100%; height: 96px; border-radius: 4px; background: #32325d; object-fit: scale-down;
    vertical-align: top; pointer-events: none;
  }
  #editor.empty::before { content: attr(data-placeholder); position: absolute; margin-top: 8px; color: #6d757d; }
`;

const labelsSource = `const LABELS = ${JSON.stringify(LABELS)};`;

const toScriptTag = (source: string) => `<script>${source.replace(/<\/script/gi, '<\\/script')}</script>`;

export const editorPage = `<!doctype html>
<html>
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width, initial-scale=1">
    <style>${STYLE}</style>
  </head>
  <body>
    <div id="toolbar" role="toolbar"></div>
    <div id="palette"></div>
    <div id="editor" role="textbox" aria-multiline="true"></div>
    ${[purifySource, squireSource, labelsSource, editorSource].map(toScriptTag).join('')}
  </body>
</html>`;
