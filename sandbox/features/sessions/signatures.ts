import { randomBytes } from 'node:crypto';
import type { Company } from '../../data/companies';
import type { Learner } from '../../data/learners';
import { signedIn } from '../../http/access';
import { type Fields, oneOf, text } from '../../http/fields';
import { malformed, Refusal } from '../../http/refusal';
import { route } from '../../http/router';
import { featureState, type State } from '../../state';
import { localStartOf, requireSession } from './schedule';

const PNG_DATA_URL = /^data:image\/png;base64,([A-Za-z0-9+/]+={0,2})$/;
const PNG_MAGIC = '89504e470d0a1a0a';
const COLOR_TYPE_OFFSET = 25;
const COLOR_TYPES_WITH_ALPHA = [4, 6];

/** By registration id: how many half days are signed, and the salt issued for the next. */
const sheets = featureState(() => new Map<number, { signed: number; salt: string }>());

const newSalt = () => randomBytes(12).toString('hex');

const awaitedSignature = (
  caller: { state: State; learner: Learner; company: Company },
  sessionId: string,
) => {
  const { state, learner, company } = caller;
  const { session, booking } = requireSession(state, learner, sessionId);
  if (!booking || Number(company.settings.organism?.activated_remote_signature) !== 1) return undefined;
  const registrationId = session.id * 1000 + learner.id;
  const sheet = sheets(state).get(registrationId) ?? { signed: 0, salt: newSalt() };
  sheets(state).set(registrationId, sheet);
  const halfday = session.signedHalfDays?.[sheet.signed];
  return halfday ? { session, booking, registrationId, sheet, halfday, period: sheet.signed + 1 } : undefined;
};

const checkImage = (dataUrl: string) => {
  const [, base64] = PNG_DATA_URL.exec(dataUrl) ?? [];
  if (!base64) throw malformed('The signature must be one PNG data URL');
  const png = Buffer.from(base64, 'base64');
  if (png.toString('hex', 0, 8) !== PNG_MAGIC) throw malformed('The signature is not a PNG image');
  if (!COLOR_TYPES_WITH_ALPHA.includes(png[COLOR_TYPE_OFFSET] ?? 0)) {
    throw malformed('The signature must have a transparent background');
  }
};

const dataOf = ({ data }: Fields) => {
  if (typeof data !== 'object') throw malformed('The fields must be sent as data[...]');
  return Object.fromEntries(Object.entries(data));
};

export const signatureEndpoints = [
  route('GET', '/sessions/getPendingSignatureInfoForSession/:id', signedIn, call => {
    const awaited = awaitedSignature(call, call.param('id'));
    if (!awaited) return [];
    return {
      date: localStartOf(awaited.session, call.learner),
      halfday: awaited.halfday,
      salt: awaited.sheet.salt,
      idsessionsubscription: awaited.registrationId,
      period: awaited.period,
    };
  }),
  route('POST', '/sessionsignatures/postSignatureNoAuth', signedIn, call => {
    const data = dataOf(call.body.fields);
    checkImage(text(data, 'signature'));
    oneOf(data, 'iduser', [String(call.learner.id)]);
    const awaited = awaitedSignature(call, text(data, 'idsession'));
    if (!awaited || text(data, 'period') !== String(awaited.period)) {
      throw new Refusal('This signature is not awaited', { status: 409 });
    }
    const { session, booking, registrationId, sheet, period } = awaited;
    oneOf(data, 'idsessionsubscription', [String(registrationId)]);
    if (text(data, 'salt') !== sheet.salt) throw new Refusal('The salt is out of date', { status: 409 });
    Object.assign(sheet, { signed: period, salt: newSalt() });
    booking.attended = period === session.signedHalfDays?.length;
    return { id: registrationId * 10 + period };
  }),
];
