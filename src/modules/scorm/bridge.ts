import type { UnknownAction } from '@reduxjs/toolkit';

import { isRecord } from '#/core/records';
import type { Id } from '#/modules/learning';

import { sendOnlineData, sendOnlineUI, storeOfflineData, storeOfflineUI } from './actions';
import type { ScormData } from './types';

type ScormBridgeMessage = { type?: unknown; obj?: unknown };

/** The `type` is "data", "ui" or "log". Anything but JSON with an `obj` reads as an empty message. */
const parse = (text: string): ScormBridgeMessage => {
  try {
    const message: unknown = JSON.parse(text);
    if (!isRecord(message) || !message.obj) return {};
    if (message.type === 'log' && __DEV__) console.warn('SCORM page:', message.obj);
    return message;
  } catch {
    return {};
  }
};

const isValue = (entry: [string, unknown]): entry is [string, ScormData[string]] =>
  entry[1] === null || typeof entry[1] !== 'object';

const valuesOf = (obj: unknown): ScormData =>
  isRecord(obj) ? Object.fromEntries(Object.entries(obj).filter(isValue)) : {};

/** The action for a message of the run-time script, if it calls for one. */
export function readOfflineMessage(text: string, stepId: Id): UnknownAction | undefined {
  const { type, obj } = parse(text);
  if (type === 'data') return storeOfflineData(stepId, valuesOf(obj));
  return type === 'ui' ? storeOfflineUI(stepId, obj) : undefined;
}

/** The action for a message of the platform's SCORM page, if it calls for one. */
export function readOnlineMessage(text: string, stepId: Id): UnknownAction | undefined {
  const { type, obj } = parse(text);
  if (!isRecord(obj)) return undefined;
  const { topic, message, userstepstateId: id, data } = obj;
  if (type === 'data' && typeof topic === 'string' && typeof message === 'string') {
    return sendOnlineData(topic, message, stepId);
  }
  // The id becomes part of a request's path.
  const isId = (typeof id === 'string' || typeof id === 'number') && /^\d+$/.test(String(id));
  return type === 'ui' && isId ? sendOnlineUI(id, valuesOf(data), stepId) : undefined;
}
