import { randomBytes } from 'node:crypto';
import { signedIn } from '../../http/access';
import { oneOf } from '../../http/fields';
import { route } from '../../http/router';

export const communityEndpoints = [
  route('POST', '/communitysockets/authenticateSocket', signedIn, ({ state, learner, company }) => {
    const authSignature = randomBytes(16).toString('hex');
    state.socketSignatures.set(authSignature, learner.id);
    // JSON within JSON: the body is a text that holds the record.
    return JSON.stringify({ authSignature, companyId: company.id });
  }),
  route('GET', '/communities/getTotalUnreadMessagesCount', signedIn, ({ query }) => {
    oneOf(query, 'getTotalUnreadMessagesCountByTalk', ['true']);
    return { totalUnreadMessagesCountByTalk: { 201: 2, 204: 1 } };
  }),
];
