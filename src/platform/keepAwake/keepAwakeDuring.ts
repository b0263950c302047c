import { keepAwake } from './index';

export const keepAwakeDuring = <Result>(task: Promise<Result>) => task.finally(keepAwake());
