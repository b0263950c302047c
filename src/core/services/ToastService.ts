export type ToastType = 'info' | 'success' | 'error';

/** The component that renders toasts above the app. */
type ToastHost = { show(toast: { text: string; type: ToastType }, duration: number): void };

const DURATION = 1000;

let host: ToastHost | null = null;

/** Toasts are dropped until a host has registered. */
export const ToastService = {
  setToastReference(toastHost: ToastHost | null): void {
    host = toastHost;
  },

  show(text: string, type: ToastType = 'info', duration = DURATION): void {
    host?.show({ text, type }, duration);
  },

  showSuccess: (text: string) => ToastService.show(text, 'success'),
  showError: (text: string) => ToastService.show(text, 'error'),
  showInfo: (text: string) => ToastService.show(text, 'info'),
};
