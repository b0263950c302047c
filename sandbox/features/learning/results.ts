import type { Company } from '../../data/companies';
import type { Learner } from '../../data/learners';
import { serverDate } from '../../dates';
import type { State } from '../../state';
import { enrolmentsOf, findEnrolment, pathsOf } from './enrolments';
import { progressOf, scoreOf, statusOf } from './progress';
import { pathsHolding } from './replies';
import type { Enrolment, Path, Training } from './types';

const OWN_STORE = 31;
const TEAM_SIZE = 8;

const stores = [
  { id: OWN_STORE, name: 'Store team Leeds' },
  { id: 34, name: 'Store team Keswick' },
  { id: 35, name: 'Store team Fort William' },
  { id: 36, name: 'Store team Betws-y-Coed' },
  { id: 37, name: 'Store team Bristol' },
  { id: 38, name: 'Online shop and customer care' },
];

/** The other learners' results are fixed; the learner's own affect their store's average. */
const rankingOf = (enrolment: Enrolment) => {
  const { id: trainingId, minutes, rankingType } = enrolment.training;
  if (!rankingType) return { rankingType: 'subscription_progress', ranking: [] };
  const rows = stores.map(({ id, name }) => {
    const spread = (id * 17 + trainingId * 7) % 40;
    const average = (others: number, own: number | null) =>
      id === OWN_STORE && own !== null ? Math.round(others + (own - others) / TEAM_SIZE) : others;
    return {
      groupId: id,
      groupName: name,
      belongsToGroup: id === OWN_STORE,
      displayAverageProgress: average(50 + spread, progressOf(enrolment)),
      displayAverageScore: average(58 + spread, scoreOf(enrolment)),
      displayAverageTime: average(minutes * (75 - spread), enrolment.seconds),
    };
  });
  const measure = rankingType === 'steps_score' ? 'displayAverageScore' : 'displayAverageProgress';
  rows.sort((a, b) => b[measure] - a[measure]);
  return { rankingType, ranking: rows.map((row, index) => ({ ...row, displayPosition: index + 1 })) };
};

export const resultsOf = (enrolment: Enrolment, { settings }: Company) => {
  const { training, seconds, connections, lastConnection } = enrolment;
  return {
    results: {
      totalTime: seconds,
      progress: progressOf(enrolment),
      score: scoreOf(enrolment),
      averageScore: training.rankingType === 'steps_score' ? 70 + (training.id % 17) : null,
      nbConnexion: connections,
      lastConnexion: lastConnection === null ? null : serverDate(lastConnection),
    },
    ranking: rankingOf(enrolment),
    nbSkills: settings.skills?.activated_skills ? (training.nbSkills ?? 0) : 0,
  };
};

export const enrolmentsInPath = (state: State, learner: Learner, { trainingIds }: Path) =>
  trainingIds.flatMap(id => findEnrolment(state, learner, id) ?? []);

const isCompleted = (enrolment: Enrolment) => statusOf(enrolment) === 'completed';

const deliveryOf = (trainings: Training[]) => {
  const types = trainings.flatMap(({ modules }) => modules.map(({ type }) => type));
  return { online: types.includes('online'), physical: types.includes('physical') };
};

const pathEndOf = (path: Path, enrolments: Enrolment[], current: Enrolment) => {
  const { online, physical } = deliveryOf(enrolments.map(({ training }) => training));
  const next = enrolments.find(enrolment => !isCompleted(enrolment) && !enrolment.training.isBlocked);
  return {
    pathDetails: {
      pathTitle: path.name,
      pathImgUrl: path.imageUrl,
      pathOnline: online,
      pathPhysical: physical,
      pathBlended: online && physical,
    },
    path: enrolments.map(enrolment => ({
      trainingId: enrolment.training.id,
      trainingTitle: enrolment.training.title,
      imgUrl: enrolment.training.imageUrl,
      currentTraining: enrolment === current,
      progress: progressOf(enrolment),
      ...deliveryOf([enrolment.training]),
    })),
    nextTraining: next?.training.id ?? null,
  };
};

/** A training in a path is described by its path, any other by itself. */
export const endOf = (state: State, learner: Learner, enrolment: Enrolment) => {
  if (!isCompleted(enrolment)) return { done: false };
  const { training } = enrolment;
  const [path] = pathsHolding(learner, training);
  return {
    done: true,
    trainingSubscriptionDetails: { totalTime: enrolment.seconds, score: scoreOf(enrolment) ?? undefined },
    certificate: { iconName: '', imgUrl: training.certificate?.imgUrl ?? '' },
    ...(path
      ? pathEndOf(path, enrolmentsInPath(state, learner, path), enrolment)
      : { trainingDetails: { imgUrl: training.imageUrl, ...deliveryOf([training]) } }),
  };
};

/** The profile's counters of trainings and paths. */
export const trainingStatisticsOf = (state: State, learner: Learner) => {
  const statuses = enrolmentsOf(state, learner).map(statusOf);
  const count = (wanted: (typeof statuses)[number]) => statuses.filter(status => status === wanted).length;
  return {
    nbCompletedTrainings: count('completed'),
    nbOnGoingTrainings: count('in_progress'),
    nbNotStartedTrainings: count('not_started'),
    nbCompletedTrainingsPath: pathsOf(learner).filter(path =>
      enrolmentsInPath(state, learner, path).every(isCompleted),
    ).length,
  };
};

/** The learner's older certificates, then those of the trainings they have completed. */
export const certificatesOf = (state: State, learner: Learner) => [
  ...learner.certificates,
  ...enrolmentsOf(state, learner)
    .filter(isCompleted)
    .flatMap(({ training }) => training.certificate ?? [])
    .filter(earned => !learner.certificates.some(({ id }) => id === earned.id)),
];
