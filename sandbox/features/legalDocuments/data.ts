import type { Learner } from '../../data/learners';
import { DAY, HOUR } from '../../dates';
import { trainings } from '../learning/curriculum';
import { paths } from '../learning/curriculum/paths';
import { pathsOf } from '../learning/enrolments';
import type { Path, Training } from '../learning/types';

const TYPES = {
  contract: { id: 1, name: 'trainingContract', title: 'Training agreement' },
  attestation: { id: 2, name: 'trainingAttestation', title: 'End of training attestation' },
  convocation: { id: 3, name: 'sessionConvocation', title: 'Invitation to a classroom session' },
  program: { id: 7, name: 'trainingProgram', title: 'Training program' },
  rules: { id: 8, name: 'internalRules', title: 'Internal rules' },
  pathProgram: { id: 11, name: 'pathProgram', title: 'Path program' },
};

interface Subject {
  type: (typeof TYPES)[keyof typeof TYPES];
  training?: Training;
  path?: Path;
}

export type LegalDocument = Subject & { id: number; sentAt: number };

const FIRST_ID = 8001;
const LATEST = Math.floor(Date.now() / DAY) * DAY - 2 * DAY + 9 * HOUR;

const documentsOfTraining = (training: Training): Subject[] => {
  const path = paths.find(({ trainingIds }) => trainingIds.includes(training.id));
  const hasClassroom = training.modules.some(({ type }) => type === 'physical');
  const types = [hasClassroom ? TYPES.convocation : TYPES.attestation, TYPES.program, TYPES.contract];
  return types.map(type => ({ type, training, path }));
};

const subjects: Subject[] = [
  ...trainings.slice(0, 11).flatMap(documentsOfTraining),
  ...paths.map(path => ({ type: TYPES.pathProgram, path })),
  { type: TYPES.rules },
];

const documents = subjects.map((subject, index): LegalDocument => ({
  ...subject,
  id: FIRST_ID + index,
  sentAt: LATEST - index * (6 * DAY - HOUR / 6),
}));

/** Newest first. Learners who were assigned nothing have none. */
export const documentsOf = (learner: Learner) => (pathsOf(learner).length > 0 ? documents : []);
