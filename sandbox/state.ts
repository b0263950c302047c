import { type Company, companies } from './data/companies';
import { type Learner, learners, oneTimeTokens } from './data/learners';
import type { Fields } from './http/fields';
import type { Reply } from './http/reply';

export interface Session {
  learnerId: number;
  accessToken: string;
  /** Null once it has been used. */
  refreshToken: string | null;
  expiresAt: number;
}

export interface Mail {
  to: string;
  subject: string;
  link: string;
}

export interface PushToken {
  token: string;
  learnerId: number;
  os: string;
}

/** What the platform does to coming requests in place of, or before, its ordinary answer. */
export interface Disturbance {
  path: string;
  method?: string;
  /** How many requests it meets; 1 unless said otherwise. */
  times: number;
  /** Milliseconds before the answer. */
  delay?: number;
  /** Ends the connection without an answer. */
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

export const freshState = () => ({
  companies: structuredClone(companies) as Company[],
  learners: structuredClone(learners) as Learner[],
  oneTimeTokens: new Map<string, string>(oneTimeTokens),
  sessions: [] as Session[],
  socketSignatures: new Map<string, number>(),
  pushTokens: [] as PushToken[],
  mails: [] as Mail[],
  uploads: new Map<string, { type: string; bytes: Buffer }>(),
  /** Overrides every learner's own answer to the admission check. */
  admission: null as unknown,
  disturbances: [] as Disturbance[],
  requests: [] as ReceivedRequest[],
});

export type State = ReturnType<typeof freshState>;
