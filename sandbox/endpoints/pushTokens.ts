/*
 * Keeps the device tokens in the state and opens the stream on which the messages for a token
 * arrive. Saving runs forget before it adds the token, so a token is listed once and belongs to
 * the learner who saved it last.
 */
import type { Learner } from '../data/learners';
import { anyone, signedIn } from '../http/access';
import { type Fields, oneOf, text } from '../http/fields';
import { EventStream } from '../http/reply';
import { route } from '../http/router';
import type { State } from '../state';

/**
 * Tells whether the token was known by comparing the lengths before and after. The filter makes a
 * new array, so read state.pushTokens afresh afterwards.
 */
const forget = (state: State, token: string) => {
  const before = state.pushTokens.length;
  state.pushTokens = state.pushTokens.filter(known => known.token !== token);
  return state.pushTokens.length < before;
};

const save = (state: State, learner: Learner, fields: Fields, token: string) => {
  oneOf(fields, 'service', ['fcm']);
  const os = oneOf(fields, 'os', ['ios', 'android']);
  forget(state, token);
  state.pushTokens.push({ token, learnerId: learner.id, os });
  return true;
};

export const pushTokenEndpoints = [
  route('POST', '/users/saveDeviceToken', signedIn, ({ state, learner, body: { fields } }) =>
    save(state, learner, fields, text(fields, 'token')),
  ),
  route('POST', '/users/replaceDeviceToken', signedIn, ({ state, learner, body: { fields } }) => {
    const isKnown = forget(state, text(fields, 'oldToken'));
    // With an unknown old token the answer is false and the new one is neither read nor saved.
    return isKnown && save(state, learner, fields, text(fields, 'newToken'));
  }),
  route('POST', '/users/disableDeviceToken', signedIn, ({ state, body: { fields } }) => {
    oneOf(fields, 'service', ['fcm']);
    return forget(state, text(fields, 'token'));
  }),
  /** Stands in for the push service: streams a device token's messages to its holder. */
  route('GET', '/push/:token', anyone, ({ pushes, param }) => {
    const token = param('token');
    return new EventStream(send => {
      pushes.on(token, send);
      // Removal needs the very function that was registered, hence the same send in both calls.
      return () => pushes.off(token, send);
    });
  }),
];
