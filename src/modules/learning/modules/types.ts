import type { DownloadState } from '#/core/content/stepUtils';

import type { StepsTabRow } from '../steps/types';
import type { StepNav } from '../types';

/** A sequence of steps, or classroom and virtual sessions. */
export type ModuleType = 'online' | 'physical';

/** Several actions each write some of the fields, so any of them can be missing. */
export type ModuleItem = {
  id?: number;
  title?: string;
  type?: ModuleType;
  /** The server's state, or "locked". */
  state?: string;
  stepsList?: number[];
  /** Of the session that the learner is registered to: "face-to-face" or "virtual". */
  selectedSessionType?: string | null;
  nav?: StepNav;
  sessions?: { list: number[]; lastFetchDate: number };
  downloadState?: DownloadState;
};

export type StepsTabSection = { type?: ModuleType; title: string; data: StepsTabRow[] };
