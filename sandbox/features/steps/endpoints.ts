import { richText } from '../../data/richText';
import { signedIn } from '../../http/access';
import { route } from '../../http/router';

export const stepsEndpoints = [
  route('GET', '/step_text/:id', signedIn, ({ param }) => ({ id: Number(param('id')), content: richText })),
];
