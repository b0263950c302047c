interface Explanation {
  status: number;
  body?: object;
  /** Whether the client violated the API contract. These are logged for the developer. */
  isFault?: boolean;
  hasReasonHeader?: boolean;
}

/** A rejected request. Throw it anywhere in an endpoint and the server sends the error response. */
export class Refusal extends Error {
  readonly status: number;
  readonly body: object;
  readonly isFault: boolean;
  readonly hasReasonHeader: boolean;

  constructor(reason: string, { status, body, isFault = false, hasReasonHeader = true }: Explanation) {
    super(reason);
    this.status = status;
    this.body = body ?? { error: reason };
    this.isFault = isFault;
    this.hasReasonHeader = hasReasonHeader;
  }
}

export const malformed = (reason: string, status = 400) => new Refusal(reason, { status, isFault: true });

/** The client refreshes its tokens based on the body's `error`. */
export const tokenRefused = (description: string) =>
  new Refusal(description, {
    status: 401,
    body: { error: 'invalid_token', error_description: description },
    hasReasonHeader: false,
  });
