import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { strToU8, zipSync } from 'fflate';
import type { Course } from './courses';

export interface Package {
  archive: Buffer;
  /** The launch file. */
  href: string;
}

export const MASTERY_SCORE = 80;

/** With a space, an accent and a query, as authoring tools write them. */
const LAUNCH_FILE = 'leçon 1/start.html';
const HREF = `${LAUNCH_FILE}?language=en`;

const STYLE = `
  body { margin: 0; font: 16px/1.5 system-ui, sans-serif; color: #22303c; background: #f4f7f5 }
  main { max-width: 560px; margin: 0 auto; padding: 24px 24px 96px }
  small { color: #4d5d57 }
  progress { display: block; width: 100%; margin-top: 4px; accent-color: #185842 }
  h1 { margin: 24px 0 16px; font-size: 24px; line-height: 1.25 }
  button { width: 100%; min-height: 48px; margin-top: 12px; padding: 8px 16px; border: 1px solid #185842;
    border-radius: 8px; background: #185842; color: #fff; font: inherit; font-weight: 600 }
  .choice { background: #fff; color: #185842 }
`;

export const readBrowserScript = (name: string) => readFileSync(join(__dirname, 'browser', name), 'utf8');

const manifestOf = ({ version, title }: Course) => {
  const is2004 = version === '2004';
  const packaging = is2004 ? 'www.imsglobal.org/xsd/imscp_v1p1' : 'www.imsproject.org/xsd/imscp_rootv1p1p2';
  return `<?xml version="1.0" encoding="UTF-8"?>
<manifest identifier="tindral.course" xmlns="http://${packaging}"
  xmlns:adlcp="http://www.adlnet.org/xsd/${is2004 ? 'adlcp_v1p3' : 'adlcp_rootv1p2'}">
  <metadata><schema>ADL SCORM</schema><schemaversion>${is2004 ? '2004 4th Edition' : '1.2'}</schemaversion></metadata>
  <organizations default="course">
    <organization identifier="course">
      <title>${title}</title>
      <item identifier="item" identifierref="lesson"><title>${title}</title></item>
    </organization>
  </organizations>
  <resources>
    <resource identifier="lesson" type="webcontent" adlcp:${is2004 ? 'scormType' : 'scormtype'}="sco" href="${encodeURI(HREF)}"/>
  </resources>
</manifest>`;
};

const launchPageOf = (course: Course) => `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${course.title}</title>
<link rel="stylesheet" href="../shared/course.css">
<main></main>
<script>var exports = {}, course = ${JSON.stringify({ ...course, masteryScore: MASTERY_SCORE })};</script>
<script src="../shared/wrapper.js"></script>
<script>var scorm = exports.scorm;</script>
<script src="../shared/course.js"></script>
</html>`;

export const buildPackage = (course: Course): Package => {
  const archive = zipSync({
    'imsmanifest.xml': strToU8(manifestOf(course)),
    [LAUNCH_FILE]: strToU8(launchPageOf(course)),
    'shared/course.css': strToU8(STYLE),
    'shared/course.js': strToU8(readBrowserScript('course.js')),
    'shared/wrapper.js': readFileSync(require.resolve('@gamestdio/scorm')),
  });
  return { archive: Buffer.from(archive), href: HREF };
};
