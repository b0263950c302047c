export interface Activity {
  type: string;
  id?: string;
  timestamp?: string;
  from?: { id: string; name?: string; role?: string };
  text?: string;
  /** The name of an event. */
  name?: string;
  locale?: string;
  channelData?: object;
  suggestedActions?: { actions?: { title?: string; value?: string }[] };
  attachments?: { content?: unknown }[];
}

export interface ActivitySet {
  activities?: Activity[];
  /** The position after these activities, from which a stream can resume. */
  watermark?: string | null;
}

export interface Credentials {
  conversationId: string;
  token: string;
}

export type DirectLineEvent =
  | { type: 'activity'; activity: Activity }
  /** The stream is open, for the first time or again. */
  | { type: 'online' }
  | { type: 'token-refreshed' }
  /** The service refuses the token. The client waits for `reconnect` or `end`. */
  | { type: 'expired-token' };

export interface DirectLineOptions extends Credentials {
  /** Up to and including "/v3/directline". */
  baseUrl: string;
  /** Without it, the stream begins with the conversation's first activity. */
  watermark?: string | null;
  onEvent(event: DirectLineEvent): void;
}

/** A client for one Direct Line 3.0 conversation. It connects at once, and again whenever the stream drops. */
export interface DirectLineClient {
  credentials(): Credentials;
  /** Rejects unless the service has accepted the activity. */
  postActivity(activity: Activity): Promise<void>;
  /** Resumes the stream with another token of the same conversation. */
  reconnect(token: string): void;
  end(): void;
}
