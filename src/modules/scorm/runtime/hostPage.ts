export const HOST_PAGE = `<!doctype html>
<html>
  <head>
    <meta charset="utf-8">
    <title>SCORM</title>
    <meta name="viewport" content="width=device-width, minimum-scale=1, initial-scale=1, maximum-scale=1, user-scalable=1">
  </head>
  <body>
    <div style="position: absolute; top: 0; right: 0; bottom: 0; left: 0">
      <iframe id="scormContainer" name="scormContainer" title="SCORM" scrolling="yes" allow="autoplay; fullscreen; unload"
        style="display: block; width: 100%; height: 100%; border: 0"></iframe>
    </div>
    <script src="offlineConfig.js"></script>
    <script src="index.js"></script>
  </body>
</html>
`;
