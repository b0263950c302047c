import type { Learner } from '../../data/learners';
import { Refusal } from '../../http/refusal';
import { featureState, type State } from '../../state';
import { recordResult, requireStep } from '../learning/enrolments';
import { courses } from './courses';
import { buildPackage, type Package } from './packages';

export type Values = Record<string, string>;

/** One visit to the online page. `sequence` is that of its latest message. */
interface Visit {
  learner: Learner;
  stepId: number;
  earlierSeconds: number;
  sequence: number;
}

const scorm = featureState(() => ({
  records: new Map<string, { values: Values }>(),
  packages: new Map<number, Package>(),
  visits: new Map<string, Visit>(),
}));

export const visitsOf = (state: State) => scorm(state).visits;

export const scormRecordOf = (state: State, learner: Learner, stepId: number) => {
  const { records } = scorm(state);
  const key = `${learner.id}/${stepId}`;
  const record = records.get(key) ?? { values: {} };
  records.set(key, record);
  return record;
};

export const uploadPackage = (state: State, stepId: number, archive: Buffer, href: string) => {
  scorm(state).packages.set(stepId, { archive, href });
};

export const packageOf = (state: State, stepId: number) => {
  const course = courses[stepId];
  const found = scorm(state).packages.get(stepId) ?? (course && buildPackage(course));
  if (!found) throw new Refusal(`Step ${stepId} has no package`, { status: 404 });
  scorm(state).packages.set(stepId, found);
  return found;
};

/** Reads "0001:02:03.5" and "PT1H2M3.5S". */
export const toSeconds = (time = '') => {
  const parts = /^PT(?:([\d.]+)H)?(?:([\d.]+)M)?(?:([\d.]+)S)?$/.exec(time)?.slice(1) ?? time.split(':');
  return parts.reduce((sum, part) => sum * 60 + (Number(part) || 0), 0);
};

export const totalSecondsOf = (values: Values) =>
  toSeconds(values['cmi.total_time'] ?? values['cmi.core.total_time']);

export const setTotalTime = (values: Values, is2004: boolean, seconds: number) => {
  if (is2004) values['cmi.total_time'] = `PT${seconds.toFixed(2)}S`;
  else values['cmi.core.total_time'] = new Date(Math.round(seconds * 1000)).toISOString().slice(11, 22);
};

/** Turns a package's status into the step's result. A step that was passed stays passed. */
export const recordScormState = (
  state: State,
  learner: Learner,
  stepId: number,
  report: { state?: string; success?: string; score?: string },
) => {
  const words = [report.state, report.success];
  const isDone = words.includes('passed') || words.includes('completed');
  const outcome = words.includes('failed') ? 'failed' : isDone ? 'success' : 'pending';
  if (outcome !== 'success' && requireStep(state, learner, stepId).result.state === 'success') return;
  const score = Number.parseFloat(report.score ?? '');
  recordResult(state, learner, stepId, { state: outcome, score: Number.isNaN(score) ? null : score });
};
