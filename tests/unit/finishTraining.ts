import { api } from '#/core/api/api';

/** Finishes "Ready for the trail", which earns points and a certificate, and advances several objectives. */
export function* finishTraining() {
  const state = { state: 'success', date: '2026-03-02 09:00:00' };
  for (const id of [10801, 10802, 10803, 10804]) yield* api.post(`/userstepstates/UniqueUSS/${id}`, state);
}
