import { escapeHtml } from '#/kit/text/plainText';
import { FRAME_PERMISSIONS, SANDBOX_RIGHTS } from '#/platform/webView/shared';

/**
 * A page that shows another one in a sandboxed frame, without access to the camera. Omitting the camera from
 * `allow` would only keep out pages of other origins.
 */
export const getFramingPage = (url: string) => `<!DOCTYPE html>
<meta name="viewport" content="width=device-width, initial-scale=1">
<iframe
  src="${escapeHtml(url)}"
  sandbox="${SANDBOX_RIGHTS} allow-same-origin"
  allow="${FRAME_PERMISSIONS}; camera 'none'; microphone 'none'"
  style="position: fixed; top: 0; left: 0; width: 100%; height: 100%; border: 0"
></iframe>`;
