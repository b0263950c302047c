import type { ComponentType } from 'react';

/** Adjustable properties: each call names one, gives its default, and returns its present value. */
export type Knobs = {
  text(label: string, defaultValue: string): string;
  flag(label: string, defaultValue: boolean): boolean;
  color(label: string, defaultValue: string): string;
  choice<Value extends string>(label: string, options: Record<string, Value>, defaultValue: Value): Value;
};

export type StoryProps = {
  knobs: Knobs;
  /** A handler that records its call in the actions panel. */
  action: (name: string) => () => void;
};

export type Story = { name: string; component: ComponentType<StoryProps>; notes?: string };

export type StoryGroup = { title: string; alignCenter?: boolean; stories: readonly Story[] };
