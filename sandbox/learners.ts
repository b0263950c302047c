import type { Company } from './data/companies';
import type { State } from './state';

export const learnerById = ({ learners }: State, id: number | undefined) =>
  learners.find(learner => learner.id === id);

/** For those who name no company: no two learners of the sample data share a user name. */
export const learnerByName = ({ learners }: State, username: string | undefined) =>
  learners.find(learner => learner.username === username);

export const learnerOf = ({ subdomain }: Company, { learners }: State, username: string) =>
  learners.find(learner => learner.company === subdomain && learner.username === username);
