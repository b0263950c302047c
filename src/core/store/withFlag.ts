import { type Flow, put } from '#/core/store/effects';
import { storeFlag } from '#/core/store/flags';

/** The flag stands while the flow runs, and falls with it however it ends. */
export function* withFlag(flag: string, flow: Flow): Flow {
  yield* put(storeFlag(flag, true));
  try {
    yield* flow;
  } finally {
    yield* put(storeFlag(flag, false));
  }
}
