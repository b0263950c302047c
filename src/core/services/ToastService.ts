export type ToastType = 'info' | 'success' | 'error';

/** Draws the toasts over the whole application. */
export type ToastHost = { show(toast: { text: string; type: ToastType }, duration: number): void };

const DURATION = 1000;

let host: ToastHost | null = null;

/** Toasts are lost as long as no host has registered itself. */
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
