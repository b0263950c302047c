import { randomUUID } from 'node:crypto';
import type { Channels } from './channels';
import type { CompanySocket } from './companySocket';
import type { CoachStreams } from './features/coach/streams';
import { scormRecordOf, uploadPackage } from './features/scorm/model';
import { anyone } from './http/access';
import { type Fields, optionalText, text } from './http/fields';
import { malformed } from './http/refusal';
import { Reply } from './http/reply';
import { type Route, route } from './http/router';
import { learnerByName } from './learners';
import type { Platform } from './platform';
import { createOneTimeToken } from './sessions';
import { type Disturbance, freshState } from './state';

interface PushMessage {
  username: string;
  title: string;
  body: string;
  /** `type` and its payload. `userId` defaults to the learner's. */
  data: Record<string, unknown>;
}

type DisturbanceOptions = Omit<Disturbance, 'times'> & { times?: number };

/** Operations for scripting the sandbox. `controlRoutes` exposes them over HTTP. */
export const createControl = (
  { state, pushes, realtime }: Platform,
  companySocket: CompanySocket,
  channels: Channels,
  coach: CoachStreams,
) => {
  const learnerNamed = (username: string) => {
    const learner = learnerByName(state, username);
    if (!learner) throw malformed(`No learner is called "${username}"`);
    return learner;
  };
  const sessionsOf = (username?: string) => {
    const learnerId = username === undefined ? undefined : learnerNamed(username).id;
    return state.sessions.filter(session => learnerId === undefined || session.learnerId === learnerId);
  };
  const disturb = ({ times = 1, ...disturbance }: DisturbanceOptions) => {
    state.disturbances.push({ ...disturbance, times });
  };

  return {
    /** The live account record: changes apply from the next request. */
    learner: learnerNamed,
    /** Restores the sample data and signs everyone out. */
    reset: () => {
      Object.assign(state, freshState());
    },
    requests: (path = '/') => state.requests.filter(request => request.path.startsWith(path)),
    mails: () => state.mails,
    /** Affects the next `times` requests (default 1) whose path starts with `path`. */
    disturb,
    /** Like `disturb`, but keeps the response back until the returned function is called. */
    hold: (options: DisturbanceOptions) => {
      let release = () => {};
      disturb({ ...options, held: new Promise(resolve => (release = resolve)) });
      return release;
    },
    /** Until the next reset, refusals have no "Reason" header, only an `error` in their body. */
    hideReasons: () => {
      state.hidesReasons = true;
    },
    /** Until the next reset, sends each list as an object, and each empty one as false. */
    sendListsAsObjects: () => {
      state.sendsListsAsObjects = true;
    },
    /** Expires access tokens; refresh tokens stay valid. */
    expireTokens: (username?: string) => {
      for (const session of sessionsOf(username)) session.expiresAt = 0;
    },
    /** Invalidates both tokens. */
    revokeTokens: (username?: string) => {
      for (const session of sessionsOf(username))
        Object.assign(session, { expiresAt: 0, refreshToken: null });
    },
    /** Overrides the admission check's result for everyone; null removes the override. */
    answerAdmission: (answer: unknown) => {
      state.admission = answer;
    },
    /** A token for a QR code ("token=" and the token) or a link ("/mobileauth?token="). */
    issueToken: (username: string) => createOneTimeToken(state, learnerNamed(username)),
    /** Returns the number of connected devices. */
    sendPush: ({ username, title, body, data }: PushMessage) => {
      const { id } = learnerNamed(username);
      const message = {
        messageId: randomUUID(),
        notification: { title, body },
        data: { userId: String(id), ...data },
      };
      const tokens = state.pushTokens.filter(({ learnerId }) => learnerId === id);
      return tokens.filter(({ token }) => pushes.emit(token, message)).length;
    },
    sendChannelEvent: (channel: string, event: string, payload: unknown) => {
      realtime.emit('channel', channel, event, payload);
    },
    /** The ids of the users on a presence channel, once for each connection. */
    userIdsOn: channels.userIdsOn,
    /** Cuts the learner's realtime connections; the app reconnects by itself. */
    dropConnections: (username: string) => {
      realtime.emit('drop', learnerNamed(username).id);
    },
    /** The learner's stored values of a SCORM step, by element name. */
    scormValues: (username: string, stepId: number) =>
      scormRecordOf(state, learnerNamed(username), stepId).values,
    /** Replaces the package of a SCORM step with a zip archive. `href` is its launch file. */
    uploadPackage: (stepId: number, archive: Buffer, href: string) =>
      uploadPackage(state, stepId, archive, href),
    /** The coach writes in the learner's latest conversation. Returns whether there is one. */
    sendCoachMessage: (username: string, message: string) =>
      coach.sendMessage(learnerNamed(username).id, message),
    expireCoachTokens: (username: string) => coach.expireTokens(learnerNamed(username).id),
    countCoachStreams: (username: string) => coach.countStreams(learnerNamed(username).id),
    sendSocketEvent: (companyId: number, event: string, payload: unknown) => {
      companySocket.send(companyId, event, payload);
    },
  };
};

export type Control = ReturnType<typeof createControl>;

const optionalNumber = (query: Fields, name: string) => {
  const value = optionalText(query, name);
  return value === undefined ? undefined : Number(value);
};

const readJson = (value: string): unknown => {
  try {
    return JSON.parse(value);
  } catch {
    throw malformed(`Not JSON: ${value}`);
  }
};

const readReply = (query: Fields) => {
  const status = optionalNumber(query, 'status');
  const body = optionalText(query, 'body');
  const reason = optionalText(query, 'reason');
  if (status === undefined && body === undefined) return undefined;
  return new Reply(body ?? '', 'application/json', status, reason === undefined ? {} : { Reason: reason });
};

export const CONTROL_PATH = '/__control/';

/** The same operations over HTTP, with arguments in the query string. */
export const controlRoutes = (control: Control): Route[] => {
  const operation = (name: keyof Control, run: (query: Fields) => unknown) =>
    route('GET', `${CONTROL_PATH}${name}`, anyone, ({ query }) => run(query) ?? 'done');
  return [
    operation('reset', control.reset),
    operation('requests', query => control.requests(optionalText(query, 'path'))),
    operation('mails', control.mails),
    operation('disturb', query =>
      control.disturb({
        path: text(query, 'path'),
        method: optionalText(query, 'method'),
        times: optionalNumber(query, 'times'),
        delay: optionalNumber(query, 'delay'),
        drop: optionalText(query, 'drop') === 'true',
        isProcessed: optionalText(query, 'isProcessed') === 'true',
        reply: readReply(query),
      }),
    ),
    operation('hideReasons', control.hideReasons),
    operation('sendListsAsObjects', control.sendListsAsObjects),
    operation('expireTokens', query => control.expireTokens(optionalText(query, 'username'))),
    operation('revokeTokens', query => control.revokeTokens(optionalText(query, 'username'))),
    operation('answerAdmission', query => control.answerAdmission(optionalText(query, 'answer') ?? null)),
    operation('issueToken', query => control.issueToken(text(query, 'username'))),
    operation('sendPush', query =>
      control.sendPush({
        username: text(query, 'username'),
        title: text(query, 'title'),
        body: text(query, 'body'),
        data: typeof query.data === 'object' ? { ...query.data } : {},
      }),
    ),
    operation('sendChannelEvent', query =>
      control.sendChannelEvent(
        text(query, 'channel'),
        text(query, 'event'),
        readJson(text(query, 'payload')),
      ),
    ),
    operation('scormValues', query =>
      control.scormValues(text(query, 'username'), Number(text(query, 'step'))),
    ),
    route('POST', `${CONTROL_PATH}uploadPackage`, anyone, ({ query, rawBody }) => {
      control.uploadPackage(Number(text(query, 'step')), rawBody, text(query, 'href'));
      return 'done';
    }),
    operation('dropConnections', query => control.dropConnections(text(query, 'username'))),
    operation('sendCoachMessage', query =>
      control.sendCoachMessage(text(query, 'username'), text(query, 'text')),
    ),
    operation('expireCoachTokens', query => control.expireCoachTokens(text(query, 'username'))),
    operation('sendSocketEvent', query =>
      control.sendSocketEvent(
        Number(text(query, 'company')),
        text(query, 'event'),
        readJson(text(query, 'payload')),
      ),
    ),
  ];
};
