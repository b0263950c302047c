import { existsSync } from 'node:fs';
import { companies } from './data/companies';
import { learners } from './data/learners';
import { startSandbox } from './server';

if (existsSync('.env')) process.loadEnvFile('.env');

const main = async () => {
  const { urls, stop } = await startSandbox({
    host: process.env.SANDBOX_HOST,
    onFault: ({ method, path, refusal }) => console.warn(`Refused ${method} ${path}: ${refusal}`),
  });
  const [company] = companies;
  const [learner] = learners;
  console.log(
    `Local platform: ${urls.api}, company ${company?.subdomain}, ${learner?.username} / ${learner?.password}`,
  );
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, stop);
};

main().catch(error => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
});
