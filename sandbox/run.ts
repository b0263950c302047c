import { companies } from './data/companies';
import { learners } from './data/learners';
import { startSandbox } from './server';
import { readSocketPort } from './settings';

/** Starts the sandbox for development and logs the requests that break the API contract. */
export const runSandbox = async () => {
  const { urls, stop } = await startSandbox({
    host: process.env.SANDBOX_HOST,
    socketPort: readSocketPort(),
    onFault: ({ method, path, refusal }) => console.warn(`Rejected ${method} ${path}: ${refusal}`),
  });
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, stop);
  const [company] = companies;
  const [learner] = learners;
  return {
    url: urls.api,
    signIn: `platform URL ${company?.subdomain}, login ${learner?.username}, password ${learner?.password}`,
  };
};

export const explainFailure = (error: unknown) => {
  const failure = error as Partial<NodeJS.ErrnoException & { port: number }>;
  const isTaken = failure.code === 'EADDRINUSE';
  console.error(
    isTaken
      ? `Port ${failure.port} is in use. Is the sandbox or the app already running?`
      : (failure.message ?? error),
  );
  process.exit(1);
};
