import type { Id } from '#/core/api/values';
import type { ById } from '#/core/records';

export type { ById, Id };

/** A server record: any member may be missing or null. */
export type Loose<Fields> = { [Key in keyof Fields]?: Fields[Key] | null };

/** The server sends switches as booleans or as 0 and 1. */
export type Switch = boolean | number;

/** The second argument of the by-props selectors: a screen's props, or a plain record of ids. */
export type ViewProps = { trainingId?: Id; stepId?: Id; moduleId?: Id; route?: { params?: object } };

export type ElementType = 'step' | 'sessions';

/** A step, or the sessions of a physical module (`elemId` is then the module id). */
export type StepNavElement = { type: ElementType; elemId: number; elemName?: string; elemType?: string };

export type StepNav = { prev: StepNavElement | null; next: StepNavElement | null };
