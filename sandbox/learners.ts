import type { Company } from './data/companies';
import type { State } from './state';

export const learnerById = ({ learners }: State, id: number | undefined) =>
  learners.find(learner => learner.id === id);

/** For requests without a company. Usernames are unique across the sample data. */
export const learnerByName = ({ learners }: State, username: string | undefined) =>
  learners.find(learner => learner.username === username);

export const learnerOf = ({ subdomain }: Company, { learners }: State, username: string) =>
  learners.find(learner => learner.company === subdomain && learner.username === username);

export const nameOf = ({ firstname, lastname }: { firstname: string; lastname: string }) =>
  `${firstname} ${lastname}`;
