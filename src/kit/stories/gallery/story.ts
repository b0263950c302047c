import type { ReactNode } from 'react';

/** An editable story prop. A string with options renders as a select. */
export type Knob =
  | { type: 'text'; value: string; options?: Record<string, string> }
  | { type: 'color'; value: string }
  | { type: 'flag'; value: boolean };

type KnobTable = Record<string, Knob>;

type KnobValue<Any extends Knob> = Any extends { type: 'flag' } ? boolean : string;

type KnobValues<Table extends KnobTable> = { [Label in keyof Table]: KnobValue<Table[Label]> };

type StoryProps<Table extends KnobTable = KnobTable> = {
  knobs: KnobValues<Table>;
  /** A handler that records its call in the actions panel. */
  action: (name: string) => () => void;
};

export type Story = {
  name: string;
  notes?: string;
  knobs: KnobTable;
  /** A method, because method bivariance lets each story declare its own knobs. */
  component(props: StoryProps): ReactNode;
};

export type StoryGroup = { title: string; alignCenter?: boolean; stories: readonly Story[] };

/** Infers a story's prop types from its knobs. */
export const story = <const Table extends KnobTable = Record<never, never>>(
  name: string,
  component: (props: StoryProps<Table>) => ReactNode,
  { knobs, notes }: { knobs?: Table; notes?: string } = {},
): Story => ({ name, notes, knobs: knobs ?? {}, component });
