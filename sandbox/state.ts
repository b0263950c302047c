import { type Company, companies } from './data/companies';
import { type Learner, learners, oneTimeTokens } from './data/learners';
import type { Fields } from './http/fields';
import type { Reply } from './http/reply';

interface Session {
  learnerId: number;
  accessToken: string;
  /** Null once it has been used. */
  refreshToken: string | null;
  expiresAt: number;
}

interface Mail {
  to: string;
  subject: string;
  link: string;
  /** The body, where a learner wrote it. */
  html?: string;
}

interface PushToken {
  token: string;
  learnerId: number;
  os: string;
}

/** A scripted delay, failure or replacement response for upcoming requests. */
export interface Disturbance {
  path: string;
  method?: string;
  /**
   * Runs the endpoint as soon as the request arrives, so only its response is delayed, dropped or replaced. A
   * delayed response is then out of date if the state has changed meanwhile.
   */
  isProcessed?: boolean;
  /** How many requests it affects. Defaults to 1. */
  times: number;
  /** Response delay in milliseconds. */
  delay?: number;
  /** Keeps the response back until this resolves. */
  held?: Promise<void>;
  /** Closes the connection without responding. */
  drop?: boolean;
  reply?: Reply;
}

export interface ReceivedRequest {
  method: string;
  path: string;
  query: Fields;
  headers: Record<string, string | string[] | undefined>;
  body: unknown;
  status: number | null;
  refusal: string | null;
}

export interface State {
  companies: Company[];
  learners: Learner[];
  /** User names by token. */
  oneTimeTokens: Map<string, string>;
  sessions: Session[];
  /** Learners' ids by signature. */
  socketSignatures: Map<string, number>;
  pushTokens: PushToken[];
  mails: Mail[];
  uploads: Map<string, { type: string; bytes: Buffer }>;
  /** Overrides every learner's admission result. */
  admission: unknown;
  disturbances: Disturbance[];
  /** Refusals have no "Reason" header, only an `error` in their body. */
  hidesReasons: boolean;
  /** See `listsAsObjects`. */
  sendsListsAsObjects: boolean;
  requests: ReceivedRequest[];
  /** See `featureState`. */
  features: Map<unknown, unknown>;
}

export const freshState = (): State => ({
  companies: structuredClone(companies),
  learners: structuredClone(learners),
  oneTimeTokens: new Map(oneTimeTokens),
  sessions: [],
  socketSignatures: new Map(),
  pushTokens: [],
  mails: [],
  uploads: new Map(),
  admission: null,
  disturbances: [],
  hidesReasons: false,
  sendsListsAsObjects: false,
  requests: [],
  features: new Map(),
});

/** Declares a feature's own state. The returned getter creates it on first use, and again after a reset. */
export const featureState =
  <Data>(create: (state: State) => Data) =>
  (state: State) => {
    if (!state.features.has(create)) state.features.set(create, create(state));
    return state.features.get(create) as Data;
  };
