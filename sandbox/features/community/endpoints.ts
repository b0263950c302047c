import { randomBytes } from 'node:crypto';
import { channelSigner } from '../../channels';
import { signedIn } from '../../http/access';
import { oneOf, text } from '../../http/fields';
import { type Call, route } from '../../http/router';
import { nameOf } from '../../learners';
import { talkOf } from './model';
import { readEndpoints } from './readEndpoints';
import { writeEndpoints } from './writeEndpoints';

/** The channel protocol posts a URL-encoded form, which the rest of the API only accepts with PUT. */
const signedInWithUrlEncodedForm = (call: Call) => signedIn({ ...call, method: 'PUT' });

export const communityEndpoints = [
  ...readEndpoints,
  ...writeEndpoints,

  route('POST', '/communitysockets/authenticateSocket', signedIn, ({ state, learner, company }) => {
    const authSignature = randomBytes(16).toString('hex');
    state.socketSignatures.set(authSignature, learner.id);
    // JSON within JSON: the body is a string that holds the object.
    return JSON.stringify({ authSignature, companyId: company.id });
  }),

  route('POST', '/communitysockets/authenticate', signedInWithUrlEncodedForm, call => {
    const { state, learner, body } = call;
    oneOf(body.fields, 'referrer', ['mobile']);
    const talk = talkOf(state, learner, text(body.fields, 'talkId'));
    const channel = oneOf(body.fields, 'channel_name', [`presence-talk-${talk.id}`]);
    return channelSigner(call).authorizeChannel(text(body.fields, 'socket_id'), channel, {
      user_id: String(learner.id),
      user_info: { displayName: nameOf(learner) },
    });
  }),
];
