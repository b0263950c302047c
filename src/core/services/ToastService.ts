export type ToastType = 'info' | 'success' | 'error';

/** The component that renders toasts above the app. */
type ToastHost = {
  show(toast: { text: string; type: ToastType }, duration: number): void;
  hide?(): void;
};

/** Long enough to notice the toast, and to read it. */
const getDuration = (text: string) => 1000 + 50 * text.length;

let host: ToastHost | null = null;

/** Toasts are dropped until a host has registered. */
export const ToastService = {
  setToastReference(toastHost: ToastHost | null): void {
    host = toastHost;
  },

  show(text: string, type: ToastType = 'info'): void {
    host?.show({ text, type }, getDuration(text));
  },

  /** For a message that is about to be outdated, such as the error of an earlier attempt. */
  hide: () => host?.hide?.(),

  showSuccess: (text: string) => ToastService.show(text, 'success'),
  showError: (text: string) => ToastService.show(text, 'error'),
  showInfo: (text: string) => ToastService.show(text, 'info'),
};
