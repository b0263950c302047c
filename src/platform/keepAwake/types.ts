/** Keeps the screen on until the task ends, because a locked phone ends recordings and suspends uploads. */
export type KeepAwakeDuring = <Result>(task: Promise<Result>) => Promise<Result>;
