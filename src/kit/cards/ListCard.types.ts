import type { ReactNode } from 'react';

import type { IconName } from '#/kit/theme/Icon';

export interface IconRow {
  type?: 'DEFAULT';
  iconName: IconName;
  text: ReactNode;
}

export interface ProgressRow {
  type: 'PROGRESS';
  /** Progress in percent. */
  data: { title?: string; progress: number }[];
  displayProgressText?: boolean;
}

export interface InfosRow {
  type: 'INFOS';
  /** `label` replaces the text for screen readers. */
  infos: { iconName: IconName; text: string; label?: string }[];
}

/** One row of a `ListCard`. */
export type ListCardRow = IconRow | ProgressRow | InfosRow;

export interface ListCardOptions {
  displayProgressText?: boolean;
}
