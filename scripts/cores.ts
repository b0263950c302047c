import { availableParallelism, totalmem } from 'node:os';

/** A bundler or a Jest worker takes about 1.5 GB for each core that it keeps busy. The rest is for other programs. */
const MEMORY_PER_CORE = 2e9;
const memory = Math.min(totalmem(), process.constrainedMemory() || Infinity);

/** How many cores the checks may keep busy. */
export const CORES = Math.max(2, Math.min(availableParallelism(), Math.floor(memory / MEMORY_PER_CORE)));
