import { api } from '#/core/api/api';
import { NavigationService } from '#/core/navigation/NavigationService';
import { isBlank } from '#/core/records';
import { Analytics } from '#/core/services/Analytics';
import { put, type Saga, select, takeLatest, type WatcherList } from '#/core/store/effects';
import { withErrorFlag } from '#/core/store/failures';
import { createFlagSelector, storeFlag, withFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';
import { launchSprintStep } from '#/modules/learning';
import { initStepTracking, STEP_FLAGS } from '#/modules/steps';

import {
  generateSprint,
  goToNextStep,
  goToPreviousStep,
  saveSprint,
  storeSprint,
  storeSprintResults,
  updateSprintStep,
} from './actions';
import { SPRINT_FLAGS } from './constants';
import { formatSprint, formatStepRoute, type SprintResponse } from './formatters';
import {
  isLastStepGenerator,
  isSavedSelector,
  nextStepGenerator,
  prevStepGenerator,
  validateSelector,
} from './selectors';
import type { SprintResults } from './types';

function* fetchSprint(duration: number): Saga {
  yield* waitForIdle();
  const response = yield* api.get<SprintResponse>('/sprints/generateSprint', { duration: duration / 60 });
  const { list, items } = formatSprint(response);
  yield* put(storeSprint(list, items, duration));
}

function* postSprint(): Saga {
  // A browser's reload or Forward button opens the result screen again.
  if (yield* select(isSavedSelector)) return;
  yield* waitForIdle();
  const results = yield* api.post<SprintResults>('/sprints/saveSprint', yield* select(validateSelector));
  if (isBlank(results)) throw new Error('The response has no results');
  yield* put(storeSprintResults(results));
}

function* launchStep({ payload }: ReturnType<typeof launchSprintStep>): Saga {
  const { trainingId, stepId, stepType } = payload;
  yield* put(storeFlag(STEP_FLAGS.contentShowing, true));
  yield* put(updateSprintStep(stepId, { completed: true }));
  // A fetch that is still running starts the tracking itself, if it succeeds.
  if (yield* select(createFlagSelector(STEP_FLAGS.loading))) return;
  yield* put(initStepTracking(trainingId, stepId, stepType));
}

function* openNextStep({ payload }: ReturnType<typeof goToNextStep>): Saga {
  if (yield* select(isLastStepGenerator(), payload)) return NavigationService.replace('SprintResult');
  const step = yield* select(nextStepGenerator(), payload);
  if (!step) return;
  NavigationService.replace('StepSprint', formatStepRoute(step));
  Analytics.logEvent('GoToNextStepInSprint', payload);
}

function* openPreviousStep({ payload }: ReturnType<typeof goToPreviousStep>): Saga {
  const step = yield* select(prevStepGenerator(), payload);
  if (step) NavigationService.replace('StepSprint', formatStepRoute(step));
  Analytics.logEvent('GoToPreviousStepInSprint', payload);
}

export const sprintSaga: WatcherList = [
  takeLatest(generateSprint, ({ payload }) =>
    withFlag(SPRINT_FLAGS.loading, withErrorFlag(SPRINT_FLAGS.error, fetchSprint(payload.duration))),
  ),
  takeLatest(saveSprint, () =>
    withFlag(SPRINT_FLAGS.resultsLoading, withErrorFlag(SPRINT_FLAGS.resultsError, postSprint())),
  ),
  takeLatest(launchSprintStep, launchStep),
  takeLatest(goToNextStep, openNextStep),
  takeLatest(goToPreviousStep, openPreviousStep),
];
