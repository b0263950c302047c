import { RUNTIME_SCRIPT } from './script';

/** With inline requires, the script's module is evaluated at the first call. */
export const loadScript = async () => RUNTIME_SCRIPT;
