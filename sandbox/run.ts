import { companies } from './data/companies';
import { learners } from './data/learners';
import { startSandbox } from './server';

/** Starts the local platform for a person, who is told what it refuses and how to sign in. */
export const runSandbox = async () => {
  const { urls, stop } = await startSandbox({
    host: process.env.SANDBOX_HOST,
    onFault: ({ method, path, refusal }) => console.warn(`Refused ${method} ${path}: ${refusal}`),
  });
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, stop);
  const [company] = companies;
  const [learner] = learners;
  return {
    url: urls.api,
    signIn: `company ${company?.subdomain}, user ${learner?.username}, password ${learner?.password}`,
  };
};

export const explainFailure = (error: unknown) => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
};
