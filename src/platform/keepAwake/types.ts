/** Keeps the screen on during a task: a locked phone stops recordings and sounds, and suspends uploads. */
export type KeepAwakeDuring = <Result>(task: Promise<Result>) => Promise<Result>;
