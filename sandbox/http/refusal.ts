interface Explanation {
  status: number;
  body?: object;
  /** Whether the client broke the interface, which its developer wants to hear of. */
  isFault?: boolean;
  hasReasonHeader?: boolean;
}

/** A request turned down; thrown anywhere below an endpoint and answered by the server. */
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

/** The client renews its tokens on the `error` of the body, which it reads only without a "Reason". */
export const tokenRefused = (description: string) =>
  new Refusal(description, {
    status: 401,
    body: { error: 'invalid_token', error_description: description },
    hasReasonHeader: false,
  });
