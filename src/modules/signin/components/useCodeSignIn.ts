import { useRef, useState } from 'react';

import { ApiClient, isGranted } from '#/core/api/ApiClient';
import { i18n } from '#/core/i18n/i18n';
import { ToastService } from '#/core/services/ToastService';
import type { LoginState } from '#/core/session/authActions';
import type { TextKey } from '#/translations/table';

import { exchangeToken, readToken, toAuthorization } from '../oneTimeToken';

type HandleLoginState = (login: LoginState) => void;

const NO_ANSWER: TextKey = 'something_went_wrong';

/** The duration of a toast, including its animations. */
const MESSAGE_TIME = 1600;

/** Returns the error message if the sign-in failed. */
const signIn = async (token: string, handleLoginState: HandleLoginState): Promise<TextKey | undefined> => {
  const exchange = await exchangeToken(token);
  if (!exchange) return 'invalid_qrcode';
  const { tokens, server } = exchange;
  const admitted = await ApiClient.canConnect(tokens, server);
  if (!isGranted(admitted)) return 'login_errors.cannot_connect';
  handleLoginState({ ...toAuthorization(admitted, server), method: 'QRCode' });
  return undefined;
};

interface Reading {
  text: string;
  problem?: TextKey;
  time: number;
}

/** Signs a learner in from QR code scans. The scanner reports the same code repeatedly. */
export function useCodeSignIn(handleLoginState: HandleLoginState) {
  const [isWaiting, setIsWaiting] = useState(false);
  const isBusy = useRef(false);
  const last = useRef<Reading>(null);

  const follow = async (text: string): Promise<TextKey | undefined> => {
    const token = readToken(text);
    if (!token) return 'invalid_qrcode';
    setIsWaiting(true);
    const problem = await signIn(token, handleLoginState).catch(() => NO_ANSWER);
    setIsWaiting(false);
    return problem;
  };

  const read = async (text: string) => {
    const before = last.current?.text === text ? last.current : null;
    if (isBusy.current || (before && Date.now() < before.time + MESSAGE_TIME)) return;
    isBusy.current = true;
    // Tokens are single-use: a second request would no longer return the reason.
    const isSettled = before && before.problem !== NO_ANSWER;
    const problem = isSettled ? before.problem : await follow(text);
    if (problem) ToastService.showError(i18n.t(problem));
    last.current = { text, problem, time: Date.now() };
    isBusy.current = false;
  };

  return { isWaiting, read };
}
