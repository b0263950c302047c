import { userIdSelector } from '#/core/profile/profileSelectors';
import { isRecord } from '#/core/records';
import { serverSelector, subdomainSelector } from '#/core/session/authenticationSelectors';
import { deepMerge } from '#/core/store/deepMerge';
import {
  createEntry,
  isTracking,
  ownEntriesSelector,
  type QueueEntry,
  stepOf,
} from '#/core/store/offlineQueue';
import { storeRestored } from '#/core/store/persistence';
import type { RootState } from '#/core/store/state';
import {
  contentOfKindGenerator,
  type Id,
  quizAnswersReducer,
  stepSelector,
  validateQuestions,
} from '#/modules/learning';
import { isAttemptUnfinishedSelector } from '#/modules/quiz';
import { hasUnsentValues, sendOfflineInfoToServer } from '#/modules/scorm';

/** Undefined while the learner is unknown. */
const learnerKeySelector = (state: RootState) => {
  const userId = userIdSelector(state);
  return userId ? `${serverSelector(state)}/${subdomainSelector(state)}/${userId}` : undefined;
};

/** Answers queued by earlier versions are not in the entry, and would be posted blank. */
const isComplete = (entry: QueueEntry) =>
  !validateQuestions.match(entry) || entry.payload.questions !== undefined;

const unsentScormItems = ({ scorm }: RootState) =>
  Object.fromEntries(
    Object.entries(scorm.items)
      .filter(([, item]) => hasUnsentValues(item))
      .map(([stepId, item]) => [stepId, { ...item, isQueued: true, isSyncing: false }]),
  );

/** An open player queues its values only when it closes. */
const createSync = (state: RootState, stepId: Id) => {
  const content = contentOfKindGenerator('scorm')(state, { stepId });
  return createEntry(state, sendOfflineInfoToServer(content?.idtraining ?? 0, stepId));
};

const keepStep = (state: RootState, stepId: Id, isAnswered: boolean) => {
  const { title, content, secondsLeft, attemptNumber, unconfirmedPost } = stepSelector(state, stepId) ?? {};
  return {
    /** For notifications. */
    title,
    /** Tells whether opening the video is enough to complete the step. */
    content: content?.kind === 'video' ? content : undefined,
    secondsLeft,
    ...(isAnswered && {
      attemptNumber,
      unconfirmedPost,
      isAttemptOver: true,
      isQueued: true,
      /** The last result is cleared, so the post has to ask for it. */
      hasNewResult: true,
    }),
  };
};

/** "Let's go!" continues with them. The sign-out ends uploads and removes their files. */
const unfinishedAnswers = (state: RootState) => {
  const unfinished = Object.entries(state.quizz_answers).filter(([stepId]) =>
    isAttemptUnfinishedSelector(state, stepId),
  );
  return quizAnswersReducer(Object.fromEntries(unfinished), storeRestored({}));
};

const collectWork = (state: RootState) => {
  const entries = ownEntriesSelector(state).filter(isComplete);
  const synced = new Set(entries.filter(sendOfflineInfoToServer.match).map(stepOf));
  const items = unsentScormItems(state);
  const unsynced = Object.keys(items).filter(stepId => !synced.has(stepId));
  const queue = [...entries, ...unsynced.map(stepId => createSync(state, Number(stepId)))];

  const results = queue.filter(entry => !isTracking(entry));
  const answers = unfinishedAnswers(state);
  const stepIds = [...results.map(stepOf).filter(Boolean), ...Object.keys(answers)];
  const answered = new Set(results.filter(validateQuestions.match).map(stepOf));
  const trainingIds = results.map(({ payload }) => (isRecord(payload) ? Number(payload.trainingId) : 0));
  const titleOf = (trainingId: Id) => state.trainings.items[trainingId]?.trainingTitle;
  return {
    queue,
    answers,
    slices: {
      scorm: { items },
      steps: { items: Object.fromEntries(stepIds.map(id => [id, keepStep(state, id, answered.has(id))])) },
      trainings: {
        items: Object.fromEntries(
          trainingIds.filter(titleOf).map(id => [id, { trainingId: id, trainingTitle: titleOf(id) }]),
        ),
      },
    },
  };
};

const restoreWork = (state: RootState): RootState => {
  const { unsentWork, ...offlineQueue } = state.offlineQueue;
  const key = learnerKeySelector(state) ?? '';
  const work = unsentWork?.[key];
  if (!work) return state;
  const { [key]: _, ...others } = unsentWork;
  const queue = [...work.queue.map(entry => createEntry(state, entry)), ...offlineQueue.queue];
  const restored = {
    ...state,
    offlineQueue: { ...offlineQueue, queue, unsentWork: others },
    quizz_answers: { ...work.answers, ...state.quizz_answers },
  };
  return deepMerge(restored, work.slices);
};

/** What signed-out learners have yet to send, once the current one is signed out too. */
export const collectUnsentWork = (signedIn: RootState) => {
  // The session may end before the learner's earlier work was put back.
  const state = restoreWork(signedIn);
  const { isWorkKept, unsentWork } = state.offlineQueue;
  const key = learnerKeySelector(state);
  if (!isWorkKept || !key) return unsentWork;
  const work = collectWork(state);
  const isEmpty = work.queue.length === 0 && Object.keys(work.answers).length === 0;
  return isEmpty ? unsentWork : { ...unsentWork, [key]: work };
};

/** Puts the learner's work back. Waits for the company's settings: otherwise, an opened video could count as done. */
export const withUnsentWork = (state: RootState) =>
  state.companyinfos.lastFetchDate === null ? state : restoreWork(state);
