import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { extname } from 'node:path';
import { strFromU8, unzipSync } from 'fflate';
import type { Learner } from '../../data/learners';
import { anyone } from '../../http/access';
import { text } from '../../http/fields';
import { Refusal, tokenRefused } from '../../http/refusal';
import { mediaTypeOf, Reply } from '../../http/reply';
import { route } from '../../http/router';
import { nameOf } from '../../learners';
import { learnerByAccessToken } from '../../sessions';
import type { State } from '../../state';
import { STATE_ID_OFFSET } from '../learning/stepEndpoints';
import { requireStepOfKind } from '../steps/contentRoute';
import { packageOf, scormRecordOf, totalSecondsOf, visitsOf } from './model';
import { readBrowserScript } from './packages';
import { TOPIC } from './topic';

const comparable = (path: string) =>
  path
    .normalize()
    .toLowerCase()
    .replace(/[\\/]+/g, '/');

/** Ignores case, like the systems that packages are made on. */
const readEntry = (state: State, stepId: number, path: string) => {
  const filter = ({ name }: { name: string }) => comparable(name) === comparable(path);
  const entries = unzipSync(packageOf(state, stepId).archive, { filter });
  return entries[path] ?? Object.values(entries)[0];
};

const launchOf = (state: State, learner: Learner, stepId: number) => {
  const manifest = strFromU8(readEntry(state, stepId, 'imsmanifest.xml') ?? new Uint8Array());
  const is2004 = /adlcp_v1p3|schemaversion>\s*(2004|CAM 1\.3)/.test(manifest);
  const [core, role] = is2004 ? ['cmi', 'learner'] : ['cmi.core', 'student'];
  const { values } = scormRecordOf(state, learner, stepId);
  const visit = randomUUID();
  visitsOf(state).set(visit, { learner, stepId, earlierSeconds: totalSecondsOf(values), sequence: 0 });
  return {
    visit,
    version: is2004 ? '2004' : '1.2',
    topic: TOPIC,
    userstepstateId: STATE_ID_OFFSET + stepId,
    url: `/front/scorm/${stepId}/${packageOf(state, stepId).href}`,
    values: {
      ...values,
      [`${core}.entry`]: Object.keys(values).length > 0 ? 'resume' : 'ab-initio',
      [`${core}.${role}_id`]: String(learner.id),
      [`${core}.${role}_name`]: nameOf(learner),
    },
  };
};

const pageOf = (launch: object) => `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<title>SCORM</title>
<iframe title="Course" style="position: fixed; inset: 0; width: 100%; height: 100%; border: 0"></iframe>
<script>const launch = ${JSON.stringify(launch).replaceAll('<', '\\u003c')};</script>
<script src="/front/scorm-runtime.js"></script>
<script>${readBrowserScript('platformPage.js')}</script>
</html>`;

export const onlinePageEndpoints = [
  route('GET', '/front/Mobile/scorm/:trainingId/:stepId', anyone, ({ state, query, param }) => {
    const learner = learnerByAccessToken(state, text(query, 'token'));
    if (!learner) throw tokenRefused('The access token is expired or revoked');
    const { step } = requireStepOfKind(state, learner, param('stepId'), 'scorm');
    return new Reply(pageOf(launchOf(state, learner, step.id)), mediaTypeOf('.html'));
  }),
  route(
    'GET',
    '/front/scorm-runtime.js',
    anyone,
    () => new Reply(readFileSync(require.resolve('scorm-again/min')), mediaTypeOf('.js')),
  ),
  route('GET', '/front/scorm/:stepId/*path', anyone, ({ state, param }) => {
    const content = readEntry(state, Number(param('stepId')), param('path'));
    if (!content) throw new Refusal('The package has no such file', { status: 404 });
    return new Reply(Buffer.from(content), mediaTypeOf(extname(param('path')).toLowerCase()));
  }),
];
