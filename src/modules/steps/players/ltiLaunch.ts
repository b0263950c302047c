import { colors } from '#/core/colors';

/**
 * Posts an LTI 1.1 basic launch from the web view, so that the tool's response replaces this page. Until then, it shows
 * its own spinner, because the web view's ends when this page has loaded.
 */
export const LAUNCH_PAGE = `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>
  body::before {
    content: '';
    position: fixed;
    inset: 0;
    width: 16px;
    height: 16px;
    margin: auto;
    border: 2px solid ${colors.text};
    border-top-color: transparent;
    border-radius: 50%;
    animation: turn 1s linear infinite;
  }
  @keyframes turn { to { transform: rotate(1turn); } }
</style>
<script>
  function runLTI(launchUrl, parametersJson) {
    var parameters = JSON.parse(parametersJson);
    var form = document.createElement('form');
    form.method = 'post';
    form.action = launchUrl;
    form.acceptCharset = 'UTF-8';
    Object.keys(parameters).forEach(function (name) {
      var field = document.createElement('input');
      field.type = 'hidden';
      field.name = name;
      field.value = parameters[name];
      Node.prototype.appendChild.call(form, field);
    });
    document.body.appendChild(form);
    // A parameter named like one of the form's methods would shadow it.
    HTMLFormElement.prototype.submit.call(form);
  }
</script>
</head>
<body></body>
</html>`;

export type LtiContent = { launchUrl: string; launchData: object; signature: string; ltiType?: string };

export const buildLaunchScript = ({ launchUrl, launchData, signature }: LtiContent) => {
  const parameters = JSON.stringify({ ...launchData, oauth_signature: signature });
  const call = `runLTI(${JSON.stringify(launchUrl)}, ${JSON.stringify(parameters)})`;
  return `try { ${call}; } catch (error) { console.log(error); } true;`;
};
