import { useRef, useState } from 'react';

import { ApiClient, isGranted } from '#/core/api/ApiClient';
import { i18n } from '#/core/i18n/i18n';
import { ToastService } from '#/core/services/ToastService';
import type { LoginState } from '#/core/session/authActions';
import type { TextKey } from '#/translations/table';

import { exchangeToken, readToken, toAuthorization } from './oneTimeToken';

type HandleLoginState = (login: LoginState) => void;

const NO_ANSWER: TextKey = 'something_went_wrong';

/** As long as a toast takes to come and go. */
const MESSAGE_TIME = 1600;

/** Answers why the learner was not signed in, if so. */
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

/** Signs a learner in with the texts of the QR codes that a scanner reads, again and again, from its picture. */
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
    // A token is good only once: asked again, the server would not tell the reason any more.
    const isSettled = before && before.problem !== NO_ANSWER;
    const problem = isSettled ? before.problem : await follow(text);
    if (problem) ToastService.showError(i18n.t(problem));
    last.current = { text, problem, time: Date.now() };
    isBusy.current = false;
  };

  return { isWaiting, read };
}
