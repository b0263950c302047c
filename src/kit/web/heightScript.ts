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

/** For the policy of a page that may run no other script: the SHA-256 of the script's text. */
export const HEIGHT_SCRIPT_HASH = 'sha256-Y5MWXuwfZXG/TWDg5DtwSIU4hqanfLuNX2pbu/5SkYk=';

const BODY_END = /<\/\s*body>/i;

/** A page without the end of its body stays as it is, and reports no height. */
export const withHeightScript = (html: string): string =>
  html.replace(BODY_END, () => `<script>${HEIGHT_SCRIPT}</script></body>`);
