import { Reply } from './reply';

const STYLE = `
  body { margin: 0 auto; padding: 24px; max-width: 640px; font: 16px/1.5 system-ui, sans-serif; color: #32325d }
  h1 { font-size: 24px; line-height: 1.25 }
  a { color: #0f4c81 }
  img, video, audio { display: block; max-width: 100%; margin: 0 auto 16px }
  label { display: block; margin: 16px 0 }
  input { display: block; box-sizing: border-box; width: 100%; height: 44px; margin-top: 4px; padding: 0 12px;
    border: 1px solid #a5b1c2; border-radius: 6px; font: inherit }
  button { width: 100%; height: 44px; border: 0; border-radius: 6px; background: #0f4c81; color: #fff; font: inherit }
  .error { color: #b3261e }
`;

/** Browsers hide the URL of a cross-origin frame, so each page posts its URL to the parent window. */
const POST_URL_SCRIPT = `
  const tellAddress = () => parent.postMessage({ type: 'navigation', url: location.href }, '*');
  tellAddress();
  addEventListener('hashchange', tellAddress);
`;

export const escapeHtml = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;').replaceAll('"', '&quot;');

export const page = (title: string, content: string) =>
  new Reply(
    `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)}</title>
<style>${STYLE}</style>
</head>
<body>
<h1>${escapeHtml(title)}</h1>
${content}
<script>${POST_URL_SCRIPT}</script>
</body>
</html>`,
    'text/html; charset=utf-8',
  );
