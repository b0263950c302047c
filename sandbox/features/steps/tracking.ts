/*
 * Receives what the app reports while a step is open: activities, and pings that add to the time
 * spent. Time pings reach recordTime by two ways, a signed-in route without a body and an open
 * collector route that names learner and step in its JSON.
 */
import { anyone, signedIn } from '../../http/access';
import { oneOf } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { type Call, route } from '../../http/router';
import { learnerById } from '../../learners';
import { recordTime, requireStep } from '../learning/enrolments';

/**
 * Pings carry no duration; each one counts as this many seconds, so six of them add a minute.
 */
const SECONDS_PER_PING = 10;

const ACTIVITIES = ['viewSmartphone', 'play', 'pause', 'mute', 'complete', 'fullscreen'];

const PING = /^{"idstep":(\d+),"iduser":(\d+),"referer":"application","device":"(?:mobile|tablet)"}$/;

/** The collector is a third party: it accepts exactly this JSON, and must never be sent the learner's token. */
const collect = ({ state, headers, body }: Call) => {
  if (headers.authorization ?? headers['x-subdomain']) throw malformed('The collector takes no credentials');
  // The parsed body is turned back into text, so spaces in the request do not matter, but the
  // order of the keys does. Without a match both ids are undefined, and the check below refuses
  // the ping.
  const [, stepId, userId] = PING.exec(JSON.stringify(body.json)) ?? [];
  const learner = learnerById(state, Number(userId));
  if (!stepId || !learner) throw malformed('The body is not a ping of a known learner');
  recordTime(state, learner, stepId, SECONDS_PER_PING);
  return { status: 'queued' };
};

/**
 * Reporting an activity checks the step, the name and the value and echoes them; it stores
 * nothing.
 */
export const trackingEndpoints = [
  route('POST', '/stepdatas/addStepData/:id', signedIn, ({ state, learner, param, body: { fields } }) => ({
    idstep: requireStep(state, learner, param('id')).step.id,
    name: oneOf(fields, 'name', ['training.step.activity']),
    value: oneOf(fields, 'value', ACTIVITIES),
  })),
  route('POST', '/stepdatas/updateSessionTime/:id', signedIn, ({ state, learner, param, body }) => {
    if (body.kind !== 'none') throw malformed('A ping has no body');
    recordTime(state, learner, param('id'), SECONDS_PER_PING);
  }),
  route('POST', '/collector/send', anyone, collect),
];
