/**
 * Named elements shadow the properties of `document` (`<img name="body">`), hence the prototype calls.
 * A resize that keeps the width was caused by the reported height; answering it would loop on `vh` units.
 */
const HEIGHT_SCRIPT = `
(function () {
  var body = Document.prototype.querySelector.call(document, 'body');
  var wrapper = Document.prototype.createElement.call(document, 'div');
  wrapper.id = 'height-wrapper';
  while (body.firstChild) wrapper.appendChild(body.firstChild);
  body.appendChild(wrapper);
  var width, height;
  function report() {
    width = window.innerWidth;
    height = wrapper.clientHeight;
    window.ReactNativeWebView.postMessage(String(height));
  }
  window.addEventListener('DOMContentLoaded', report);
  window.addEventListener('load', report);
  window.addEventListener('resize', function () {
    if (window.innerWidth !== width || !height) report();
  });
})();
`;

/** The script's SHA-256, for a Content Security Policy that blocks all other scripts. */
export const HEIGHT_SCRIPT_HASH = 'sha256-o7Ap+jdckZO1tBucK9FIbelVgZGd7Lxd+5m8pAk28zk=';

const BODY_END = /<\/\s*body>/i;

/** HTML without `</body>` is returned unchanged and reports no height. */
export const withHeightScript = (html: string): string =>
  html.replace(BODY_END, () => `<script>${HEIGHT_SCRIPT}</script></body>`);
