/*
 * Plays both sides of an LTI launch. For the app, the content routes build the launch parameters
 * and sign them; for the tool, the launch routes recompute the signature from the posted form and
 * answer with a page. Launching the course also opens a session, which ties a random id to the
 * learner and step. The finish route looks that session up and records the success, so a course
 * must be launched before it can be finished.
 */
import { createHmac, randomUUID } from 'node:crypto';
import { join } from 'node:path';
import OAuth from 'oauth-1.0a';
import { STORAGE } from '../../data/storage';
import { anyone } from '../../http/access';
import { text } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { fileReply } from '../../http/reply';
import { type Call, route } from '../../http/router';
import { learnerById } from '../../learners';
import { featureState } from '../../state';
import { recordResult } from '../learning/enrolments';
import { type ContentCall, contentRoute } from './contentRoute';
import { coursePage, finishedPage, flashCardsPage } from './ltiTools';

const CONSUMER = { key: 'tindral-campus', secret: 'sandbox & tool' };

/**
 * Used by sign and handed to the verifier as its hash function, so both sides share the digest but
 * build the text to be signed separately.
 */
const hmacSha1 = (base: string, key: string) => createHmac('sha1', key).update(base).digest('base64');

/**
 * encodeURIComponent leaves ! ' ( ) and * alone, but OAuth wants them escaped too. An apostrophe,
 * as in custom_campus, becomes %27.
 */
const encode = (value: string) =>
  encodeURIComponent(value).replace(/[!'()*]/g, mark => `%${mark.charCodeAt(0).toString(16).toUpperCase()}`);

/** Signing is hand-written (RFC 5849); the tool verifies it with a library. */
const sign = (url: string, parameters: Record<string, string>) => {
  // OAuth signs the parameters in sorted order, so the order in which launchOf lists them does not
  // matter.
  const pairs = Object.keys(parameters)
    .sort()
    .map(name => `${encode(name)}=${encode(parameters[name] ?? '')}`);
  // The joined pairs are encoded a second time here, so an = between name and value becomes %3D
  // and a %27 inside a value becomes %2527. The key ends in & because the token secret that would
  // follow is absent in a launch.
  return hmacSha1(['POST', url, pairs.join('&')].map(encode).join('&'), `${encode(CONSUMER.secret)}&`);
};

/**
 * Takes the tool's name first and returns the handler for contentRoute. The name becomes the last
 * part of the launch URL, so it needs a matching POST route below.
 */
const launchOf =
  (ltiType: string) =>
  ({ origin, learner, step, training }: ContentCall) => {
    // The URL is part of the signed text. It has to equal the origin and path that signedLaunch
    // puts together, or the signatures differ.
    const url = `${origin}/lti/launch/${ltiType}`;
    const parameters = {
      lti_message_type: 'basic-lti-launch-request',
      lti_version: 'LTI-1p0',
      resource_link_id: String(step.id),
      resource_link_title: step.title,
      context_title: training.title,
      user_id: String(learner.id),
      roles: 'Learner',
      lis_person_name_given: learner.firstname,
      // Breaks the signature if the app escapes anything wrongly.
      custom_campus: `Tindral's "Café & Crag" <Leeds> \\ 100% + more`,
      oauth_consumer_key: CONSUMER.key,
      oauth_nonce: randomUUID(),
      oauth_signature_method: 'HMAC-SHA1',
      oauth_timestamp: String(Math.floor(Date.now() / 1000)),
      oauth_version: '1.0',
    };
    // The signature travels beside launch_data, not in it. The launch form must add it as the
    // field oauth_signature, where signedLaunch looks for it.
    return { launch_url: url, launch_data: parameters, signature: sign(url, parameters), ltiType };
  };

const verifier = new OAuth({ consumer: CONSUMER, signature_method: 'HMAC-SHA1', hash_function: hmacSha1 });

const signedLaunch = ({ origin, path, body: { fields } }: Call) => {
  // The signature cannot cover itself, so it is taken out before the rest is signed again.
  const { oauth_signature: signature, ...data } = fields;
  // Nonce and timestamp are passed in from the form, since the expected signature has to be
  // computed over the values that were signed. The undefined argument means that there is no
  // token.
  const expected = verifier.getSignature({ url: origin + path, method: 'POST', data }, undefined, {
    oauth_consumer_key: CONSUMER.key,
    oauth_nonce: text(fields, 'oauth_nonce'),
    oauth_signature_method: 'HMAC-SHA1',
    oauth_timestamp: Number(text(fields, 'oauth_timestamp')),
    oauth_version: '1.0',
  });
  if (signature !== expected) throw malformed('The launch has a wrong signature', 401);
  return { fields };
};

/** The course's own sessions, by id. */
const sessionsOf = featureState(() => new Map<string, { learnerId: number; stepId: string }>());

export const ltiEndpoints = [
  contentRoute('/step_h5p', 'h5p', launchOf('h5p')),
  contentRoute('/step_lti_provider', 'LtiProvider', launchOf('goodhabitz')),

  route('POST', '/lti/launch/h5p', signedLaunch, ({ fields }) =>
    flashCardsPage(text(fields, 'resource_link_title')),
  ),
  route('POST', '/lti/launch/goodhabitz', signedLaunch, ({ state, fields }) => {
    // The finish request carries no access token; this id in its path is what leads back to the
    // learner.
    const session = randomUUID();
    const stepId = text(fields, 'resource_link_id');
    // Form fields are strings, so user_id is turned back into the number that launchOf started
    // from.
    sessionsOf(state).set(session, { learnerId: Number(text(fields, 'user_id')), stepId });
    return coursePage(
      stepId,
      text(fields, 'resource_link_title'),
      text(fields, 'lis_person_name_given'),
      session,
    );
  }),
  /** Simulates the outcome that a real tool reports from server to server. */
  route('POST', '/lti/finish/:session', anyone, ({ state, param }) => {
    // An unknown id gives undefined, hence the optional access on the next line. Both the session
    // and its learner must exist before a result is recorded.
    const session = sessionsOf(state).get(param('session'));
    const learner = learnerById(state, session?.learnerId);
    if (!session || !learner) throw malformed('The course was not launched', 401);
    recordResult(state, learner, session.stepId, { state: 'success' });
    return finishedPage();
  }),
  route('GET', '/lti/Assets/handout.pdf', anyone, () =>
    fileReply(join(STORAGE, 'documents/boot-fitting-guide.pdf')),
  ),
];
