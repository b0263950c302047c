import { clearStore } from '#/core/session/authActions';
import { lastVersionSelector, migrate, updateLastMigrationVersion } from '#/root/store/migrations';

import { startStore } from '../../../tests/unit/runningStore';

it('runs each step that is still valid once per installation', async () => {
  const { store, run } = startStore();
  const lastVersion = () => lastVersionSelector(store.getState());
  const ran: number[] = [];
  const step = (version: number) =>
    function* () {
      ran.push(version);
    };
  const steps = { migration_1: step(1), migration_5: step(5) };

  await run(() => migrate(steps, 5, 4)).result;
  store.dispatch(clearStore());
  await run(() => migrate(steps, 5, 4)).result;
  expect(ran).toEqual([5]);
  expect(lastVersion()).toBe(5);
});

it('stops at a failing step and retries it next time', async () => {
  const { store, run } = startStore();
  const steps = {
    migration_5: function* () {
      throw new Error('No space left');
    },
  };
  store.dispatch(updateLastMigrationVersion(4));
  await expect(run(() => migrate(steps, 6, 4)).result).rejects.toThrow('No space left');
  expect(lastVersionSelector(store.getState())).toBe(4);
});

it('has nothing to run in this version', async () => {
  const { store, run } = startStore();
  await run(migrate).result;
  expect(lastVersionSelector(store.getState())).toBe(0);
});
