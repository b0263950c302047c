import type { Learner } from '../../data/learners';
import { anyone, signedIn } from '../../http/access';
import { type Field, type Fields, oneOf, optionalText, text, UploadedFile } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { Reply } from '../../http/reply';
import { type Route, route } from '../../http/router';
import type { State } from '../../state';
import { requireStep } from '../learning/enrolments';
import { STATE_ID_OFFSET } from '../learning/stepEndpoints';
import { requireStepOfKind } from '../steps/contentRoute';
import { courses } from './courses';
import {
  packageOf,
  recordScormState,
  scormRecordOf,
  setTotalTime,
  totalSecondsOf,
  type Values,
} from './model';
import { onlinePageEndpoints } from './onlinePage';
import { MASTERY_SCORE } from './packages';
import { topicEndpoints } from './topic';

const asList = (field: Field = []) => {
  if (!Array.isArray(field)) throw malformed('A list was expected');
  return field;
};

const asRecord = (field: Field = {}): Fields => {
  if (typeof field === 'string' || Array.isArray(field) || field instanceof UploadedFile) {
    throw malformed('A record was expected');
  }
  return field;
};

const toEntries = (values: Values) => Object.entries(values).map(([name, value]) => ({ name, value }));

const readState = (fields: Fields) => ({
  state: optionalText(fields, 'state'),
  success: optionalText(fields, 'success'),
  score: optionalText(fields, 'score'),
});

/** Interactions arrive without an index: a known id is updated, any other is appended. */
const storeInteractions = (values: Values, interactions: Field[]) => {
  const ids: (string | undefined)[] = [];
  while (`cmi.interactions.${ids.length}.id` in values) ids.push(values[`cmi.interactions.${ids.length}.id`]);
  let count = ids.length;
  for (const interaction of interactions) {
    const entries = asList(interaction).map(asRecord);
    const id = entries.find(({ key }) => key === 'id')?.val;
    const known = ids.findIndex(candidate => candidate === id);
    const index = known >= 0 ? known : count++;
    for (const entry of entries)
      values[`cmi.interactions.${index}.${text(entry, 'key')}`] = text(entry, 'val');
  }
};

const synchronise = (state: State, learner: Learner, stepId: number, fields: Fields) => {
  const { values } = scormRecordOf(state, learner, stepId);
  const offlineData = asRecord(fields.offlineData);
  const timeSpent = asRecord(fields.timeSpent);
  const unit = oneOf(timeSpent, 'unit', ['centisec', 'millisec', '']);
  const duration = text(timeSpent, 'duration');
  if (!/^\d+$/.test(duration)) throw malformed('The duration must be a whole number');
  const misplaced = Object.keys(offlineData).find(name => /_time$|^cmi\.interactions\./.test(name));
  if (misplaced) throw malformed(`${misplaced} does not belong in offlineData`);

  for (const name of Object.keys(offlineData)) values[name] = text(offlineData, name);
  storeInteractions(values, asList(fields.interactions));
  const seconds = Number(duration) / (unit === 'centisec' ? 100 : 1000);
  if (unit) setTotalTime(values, unit === 'centisec', totalSecondsOf(values) + seconds);
  for (const ui of asList(fields.offlineUIs))
    recordScormState(state, learner, stepId, readState(asRecord(ui)));
  return { success: true, data: toEntries(values) };
};

const NO_STATE = { success: false, error_message: 'uss_not_found' };

export const scormEndpoints: Route[] = [
  route('GET', '/scormitems/getScormDetails/:stepId', signedIn, ({ state, learner, param }) => {
    const { step, training } = requireStepOfKind(state, learner, param('stepId'), 'scorm');
    return {
      base_url: '{{origin}}/front',
      idtraining: training.id,
      data: {
        idstep: step.id,
        idorigin: null,
        uid: `package-${step.id}`,
        href: packageOf(state, step.id).href,
        datafromlms: step.uploadType,
        masteryscore: MASTERY_SCORE,
        maxtime: null,
        timelimitaction: null,
        completionthreshold: null,
      },
    };
  }),
  route(
    'GET',
    '/storage/scorm-preprod/:trainingId/:uid/content.zip',
    anyone,
    ({ state, param }) =>
      new Reply(packageOf(state, Number(param('uid').replace('package-', ''))).archive, 'application/zip'),
  ),
  route('GET', '/scormdatas/getFromIdstep/:stepId', signedIn, ({ state, learner, param }) => {
    const { step, result } = requireStepOfKind(state, learner, param('stepId'), 'scorm');
    if (result.state === 'notstarted') return NO_STATE;
    const data = toEntries(scormRecordOf(state, learner, step.id).values);
    return { success: true, userstepstateId: STATE_ID_OFFSET + step.id, data };
  }),
  route('POST', '/scormitems/syncFromMobile/:id', signedIn, ({ state, learner, param, body }) => {
    const stepId = Number(param('id')) - STATE_ID_OFFSET;
    if (!courses[stepId]) return { success: false, error_message: 'invalid_uss' };
    if (requireStep(state, learner, stepId).result.state === 'notstarted') return NO_STATE;
    return synchronise(state, learner, stepId, body.fields);
  }),
  route(
    'PUT',
    '/scormitems/putUserScormState/:id',
    signedIn,
    ({ state, learner, param, body: { fields } }) => {
      const { step } = requireStepOfKind(
        state,
        learner,
        String(Number(param('id')) - STATE_ID_OFFSET),
        'scorm',
      );
      if (Object.keys(fields).join() !== 'scormtype,state,success,score') throw malformed('Wrong fields');
      oneOf(fields, 'scormtype', ['12', '2004']);
      recordScormState(state, learner, step.id, readState(fields));
      return { success: true };
    },
  ),
  ...onlinePageEndpoints,
  ...topicEndpoints,
];
