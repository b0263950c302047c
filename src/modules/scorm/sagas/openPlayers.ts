import type { Id } from '#/modules/learning';

/** The steps of the mounted offline players. One that is leaving overlaps with the next, maybe of the same step. */
const stepIds: string[] = [];

export const openPlayers = {
  has: (stepId: Id) => stepIds.includes(String(stepId)),
  add(stepId: Id) {
    stepIds.push(String(stepId));
  },
  remove(stepId: Id) {
    if (openPlayers.has(stepId)) stepIds.splice(stepIds.indexOf(String(stepId)), 1);
  },
};
