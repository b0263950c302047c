import { ApiClient } from '#/core/api/ApiClient';
import { callOnce, callWithTokenRefresh } from '#/core/api/callWithTokenRefresh';
import { toFormData, toUrlEncoded } from '#/core/api/forms';
import type { RequestBody } from '#/core/api/http';
import { call, type Saga } from '#/core/store/effects';

const send = <Body>(method: string, path: string, body?: RequestBody): Saga<Body> =>
  call(callWithTokenRefresh<Body>, ApiClient.sendWithToken, [method, path, body]);

/**
 * Authenticated requests. Each returns the response body (null if it is empty) and throws on failure. Fields
 * are encoded in their order, and undefined ones are left out.
 */
export const api = {
  get<Body = unknown>(path: string, query: object = {}) {
    const queryString = toUrlEncoded(query);
    return send<Body>('GET', queryString ? `${path}?${queryString}` : path);
  },

  /** For a response that the caller can do without: null after any failure, and the token is never refreshed. */
  getOnce: <Body = unknown>(path: string): Saga<Body | null> =>
    call(callOnce<Body>, ApiClient.sendWithToken, path),

  /** Sends `fields` as a multipart form. */
  post: <Body = unknown>(path: string, fields?: object) =>
    send<Body>('POST', path, fields && toFormData(fields)),

  postUrlEncoded: <Body = unknown>(path: string, fields: object) =>
    send<Body>('POST', path, toUrlEncoded(fields)),

  delete: <Body = unknown>(path: string) => send<Body>('DELETE', path),

  /** Sends `fields` URL-encoded. */
  put: <Body = unknown>(path: string, fields?: object) =>
    send<Body>('PUT', path, fields && toUrlEncoded(fields)),
};
