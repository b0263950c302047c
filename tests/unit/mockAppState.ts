import { appState } from '#/platform/appState';
import type { ApplicationState } from '#/platform/appState/types';

/** Puts the app in the foreground. Returns a function that moves it to another state. */
export const mockAppState = () => {
  const listeners = new Set<(state: ApplicationState) => void>();
  const current = jest.spyOn(appState, 'current').mockReturnValue('active');
  jest.spyOn(appState, 'subscribe').mockImplementation(listener => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  });
  return (state: ApplicationState) => {
    current.mockReturnValue(state);
    listeners.forEach(listener => listener(state));
  };
};
