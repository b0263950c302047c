import { createContext, type PropsWithChildren, useContext, useId, useMemo } from 'react';

const ErrorContext = createContext<{ id: string; message: string } | null>(null);

/**
 * Ties an error to the fields inside, so that screen readers read it with them. The element that shows the
 * message takes `useErrorId()` as its `id`.
 */
export function ErrorScope({ error, children }: PropsWithChildren<{ error?: string }>) {
  const id = useId();
  const value = useMemo(() => (error ? { id, message: error } : null), [id, error]);
  return <ErrorContext value={value}>{children}</ErrorContext>;
}

export const useErrorId = () => useContext(ErrorContext)?.id;

/** The accessibility props of a text input. Devices have no `aria-describedby` and read the hint instead. */
export function useErrorProps(hasError: boolean) {
  const error = useContext(ErrorContext);
  return {
    'aria-invalid': hasError || error !== null,
    'aria-describedby': error?.id,
    accessibilityHint: error?.message,
  };
}
