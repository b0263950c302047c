import type { Activity, ActivitySet, DirectLineClient, DirectLineOptions } from './types';

const REQUEST_TIMEOUT = 20_000;
/** Half of a token's lifetime. */
const REFRESH_INTERVAL = 15 * 60_000;
/** Writing to a socket is the only way to notice that it has died silently. */
const PING_INTERVAL = 20_000;
const FIRST_RETRY_DELAY = 1000;
const LONGEST_RETRY_DELAY = 30_000;
/** The token has expired, or its conversation is gone. */
const REFUSED_STATUSES = [401, 403, 404];

type Conversation = { token?: string; streamUrl: string };

const readActivitySet = (frame: unknown): ActivitySet => {
  try {
    return JSON.parse(String(frame)) ?? {};
  } catch {
    // The service keeps the socket alive with empty frames.
    return {};
  }
};

class Client implements DirectLineClient {
  private state: 'active' | 'expired' | 'ended' = 'active';
  private token: string;
  private watermark: DirectLineOptions['watermark'];
  /** The request for the current stream's URL. Unset between a failure and the next try. */
  private connecting?: Promise<void>;
  private socket?: WebSocket;
  private isStarted = false;
  private failures = 0;
  private retryTimer?: ReturnType<typeof setTimeout>;
  private pingTimer?: ReturnType<typeof setInterval>;
  private refreshTimer?: ReturnType<typeof setInterval>;

  constructor(private readonly options: DirectLineOptions) {
    this.token = options.token;
    this.watermark = options.watermark;
    this.reconnect(options.token);
  }

  credentials() {
    return { conversationId: this.options.conversationId, token: this.token };
  }

  async postActivity(activity: Activity) {
    // Skip the retry delay: the activity's echo and the reply arrive on the stream.
    if (this.state === 'active') await this.connect();
    if (this.state !== 'active' || !this.isStarted) throw new Error('The conversation is not connected');
    await this.request('POST', `${this.conversationPath()}/activities`, activity);
  }

  reconnect(token: string) {
    if (this.state === 'ended') return;
    this.stop('active');
    this.token = token;
    this.refreshTimer = setInterval(() => void this.refreshToken(), REFRESH_INTERVAL);
    void this.connect();
  }

  end() {
    this.stop('ended');
  }

  private conversationPath() {
    return `/conversations/${encodeURIComponent(this.options.conversationId)}`;
  }

  private async request<Body>(method: string, path: string, body?: object): Promise<Body> {
    const controller = new AbortController();
    const timer = setTimeout(() => controller.abort(), REQUEST_TIMEOUT);
    try {
      const response = await fetch(this.options.baseUrl + path, {
        method,
        headers: { Authorization: `Bearer ${this.token}`, 'Content-Type': 'application/json' },
        body: body && JSON.stringify(body),
        signal: controller.signal,
      });
      if (REFUSED_STATUSES.includes(response.status) && this.state === 'active') {
        this.stop('expired');
        this.options.onEvent({ type: 'expired-token' });
      }
      if (!response.ok) throw new Error(`The chatbot service returned ${response.status}`);
      return JSON.parse((await response.text()) || 'null');
    } finally {
      clearTimeout(timer);
    }
  }

  private connect() {
    clearTimeout(this.retryTimer);
    this.connecting ??= this.openStream().catch(() => this.retryLater());
    return this.connecting;
  }

  private async openStream() {
    // Starting a conversation again is allowed, and unlike a reconnection it replays from the beginning.
    const { token, streamUrl } = await (this.watermark
      ? this.request<Conversation>(
          'GET',
          `${this.conversationPath()}?watermark=${encodeURIComponent(this.watermark)}`,
        )
      : this.request<Conversation>('POST', '/conversations'));
    if (this.state !== 'active' || this.socket) return;
    this.isStarted = true;
    this.token = token ?? this.token;

    const socket = new WebSocket(streamUrl);
    this.socket = socket;
    socket.onopen = () => {
      this.failures = 0;
      this.pingTimer = setInterval(() => socket.send(''), PING_INTERVAL);
      this.options.onEvent({ type: 'online' });
    };
    socket.onmessage = ({ data }) => {
      const { activities = [], watermark } = readActivitySet(data);
      this.watermark = watermark || this.watermark;
      for (const activity of activities) this.options.onEvent({ type: 'activity', activity });
    };
    // An error is always followed by "close".
    socket.onerror = () => {};
    socket.onclose = () => this.retryLater();
  }

  private retryLater() {
    this.closeStream();
    if (this.state !== 'active') return;
    const delay = Math.min(FIRST_RETRY_DELAY * 2 ** this.failures, LONGEST_RETRY_DELAY);
    this.failures += 1;
    this.retryTimer = setTimeout(() => void this.connect(), delay);
  }

  private async refreshToken() {
    try {
      const { token } = await this.request<{ token: string }>('POST', '/tokens/refresh');
      if (this.state !== 'active') return;
      this.token = token;
      this.options.onEvent({ type: 'token-refreshed' });
    } catch {
      // Reconnecting also renews the token, and keeps trying until the service responds.
      this.retryLater();
    }
  }

  private closeStream() {
    clearTimeout(this.retryTimer);
    clearInterval(this.pingTimer);
    if (this.socket) Object.assign(this.socket, { onopen: null, onmessage: null, onclose: null }).close();
    this.socket = undefined;
    this.connecting = undefined;
  }

  private stop(nextState: Client['state']) {
    this.state = nextState;
    clearInterval(this.refreshTimer);
    this.closeStream();
  }
}

export const createDirectLine = (options: DirectLineOptions): DirectLineClient => new Client(options);
