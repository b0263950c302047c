const HEIGHT_SCRIPT = `
(function () {
  var wrapper = document.createElement('div');
  wrapper.id = 'height-wrapper';
  while (document.body.firstChild) wrapper.appendChild(document.body.firstChild);
  document.body.appendChild(wrapper);
  function report() {
    window.ReactNativeWebView.postMessage(String(wrapper.clientHeight));
  }
  document.addEventListener('DOMContentLoaded', report);
  window.addEventListener('load', report);
  window.addEventListener('resize', report);
})();
`;

/** The script's SHA-256, for a Content Security Policy that blocks all other scripts. */
export const HEIGHT_SCRIPT_HASH = 'sha256-Y5MWXuwfZXG/TWDg5DtwSIU4hqanfLuNX2pbu/5SkYk=';

const BODY_END = /<\/\s*body>/i;

/** HTML without `</body>` is returned unchanged and reports no height. */
export const withHeightScript = (html: string): string =>
  html.replace(BODY_END, () => `<script>${HEIGHT_SCRIPT}</script></body>`);
