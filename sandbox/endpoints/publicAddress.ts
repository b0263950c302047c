import { anyone } from '../http/access';
import { textReply } from '../http/reply';
import { route } from '../http/router';

/** Echoes the client's public IP address. */
export const publicAddressEndpoints = [
  route('GET', '/address', anyone, ({ clientAddress }) => textReply(clientAddress.replace(/^::ffff:/, ''))),
];
