import { anyone } from '../http/access';
import { textReply } from '../http/reply';
import { route } from '../http/router';

/** The service that tells a device under which address the outside sees it. */
export const publicAddressEndpoints = [
  route('GET', '/address', anyone, ({ clientAddress }) => textReply(clientAddress.replace(/^::ffff:/, ''))),
];
