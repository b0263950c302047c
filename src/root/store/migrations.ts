import { createAction, createReducer } from '@reduxjs/toolkit';

import { call, type Saga, put, select } from '#/core/store/effects';
import type { RootState } from '#/core/store/state';

const CURRENT_VERSION = 3;

/** Steps below this version are obsolete. While it exceeds the current version, nothing runs. */
const FIRST_VALID_VERSION = 4;

export const updateLastMigrationVersion = createAction(
  'UPDATE_LAST_MIGRATION_VERSION',
  (version: number) => ({
    payload: { version },
  }),
);

export const migrationsReducer = createReducer({ lastVersion: 0 }, builder => {
  builder.addCase(updateLastMigrationVersion, (state, { payload }) => {
    state.lastVersion = payload.version;
  });
});

export const lastVersionSelector = (state: RootState) => state.migrations.lastVersion || 0;

type MigrationSteps = Partial<Record<string, () => Saga>>;

/** Obsolete: no installation is left that still needs them. */
const migrationSteps: MigrationSteps = {
  /** Moved the cached images, videos and documents into the document directory. */
  *migration_1() {},
  /** Fetched the profile again. */
  *migration_2() {},
  /** Took the stored subdomain and front URL from the company's sign-in information again. */
  *migration_3() {},
};

/** Migrates data stored by an older version of the app, once per installation. */
export function* migrate(
  steps = migrationSteps,
  currentVersion = CURRENT_VERSION,
  firstValidVersion = FIRST_VALID_VERSION,
): Saga {
  const lastVersion = yield* select(lastVersionSelector);
  for (let version = Math.max(lastVersion + 1, firstValidVersion); version <= currentVersion; version += 1) {
    const step = steps[`migration_${version}`];
    if (!step) continue;
    yield* call(step);
    yield* put(updateLastMigrationVersion(version));
  }
}
