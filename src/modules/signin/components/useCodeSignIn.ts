import { useRef, useState } from 'react';

import { ApiClient, isGranted } from '#/core/api/ApiClient';
import { i18n } from '#/core/i18n/i18n';
import { ToastService } from '#/core/services/ToastService';
import type { LoginState } from '#/core/session/authActions';
import type { TextKey } from '#/translations/table';

import { exchangeToken, readToken, toAuthorization } from '../oneTimeToken';

type HandleLoginState = (login: LoginState) => void;

const REQUEST_FAILED: TextKey = 'something_went_wrong';

/** How often a code that stays in view repeats its error. */
const REPEAT_INTERVAL = 1600;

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

interface Scan {
  text: string;
  error?: TextKey;
  time: number;
}

/** Signs a learner in from QR code scans. The scanner reports the same code repeatedly. */
export function useCodeSignIn(handleLoginState: HandleLoginState) {
  const [isWaiting, setIsWaiting] = useState(false);
  const isBusy = useRef(false);
  const last = useRef<Scan>(null);

  const signInWith = async (text: string): Promise<TextKey | undefined> => {
    const token = readToken(text);
    if (!token) return 'invalid_qrcode';
    setIsWaiting(true);
    const error = await signIn(token, handleLoginState).catch(() => REQUEST_FAILED);
    setIsWaiting(false);
    return error;
  };

  const read = async (text: string) => {
    const previous = last.current?.text === text ? last.current : null;
    if (isBusy.current || (previous && Date.now() < previous.time + REPEAT_INTERVAL)) return;
    isBusy.current = true;
    // Tokens are single-use: a second request would no longer return the reason.
    const isSettled = previous && previous.error !== REQUEST_FAILED;
    const error = isSettled ? previous.error : await signInWith(text);
    if (error) ToastService.showError(i18n.t(error));
    last.current = { text, error, time: Date.now() };
    isBusy.current = false;
  };

  return { isWaiting, read };
}
