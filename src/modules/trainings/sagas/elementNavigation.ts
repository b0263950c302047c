import { api } from '#/core/api/api';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { untilLeft } from '#/core/navigation/untilLeft';
import { Analytics } from '#/core/services/Analytics';
import { isConnectedSelector } from '#/core/store/connection';
import { race, type Saga, select } from '#/core/store/effects';
import type { RootState } from '#/core/store/state';
import {
  type goToNextElement,
  type Id,
  isLastStepGenerator,
  type Loose,
  moduleSelectors,
  type StepNav,
  type StepNavElement,
  stepSelector,
  trainingTitleSelector,
} from '#/modules/learning';

type NextElementResponse = Loose<{
  type: string;
  idElem: Id;
  elemTitle: string;
  elemType: string;
  moduleTitle: string;
}>;

/**
 * Asks the server for the first element left to do, and opens it unless the learner leaves the training meanwhile.
 * Throws when there is none.
 */
export function* openNextElement(id: Id): Saga {
  Analytics.logEvent('GoToNextStepFromTraining', { trainingId: id });
  const isStillOnTop = rememberRoute();
  const { element } = yield* race({
    element: api.get<NextElementResponse | null>(`/trainings/getTrainingNextElement/${id}`),
    isLeft: untilLeft(isStillOnTop),
  });
  if (!isStillOnTop()) return;

  const trainingId = Number(id);
  const elemId = Number(element?.idElem);
  if (element?.type === 'step' && elemId) {
    const { elemTitle, elemType } = element;
    NavigationService.navigate('Step', {
      trainingId,
      stepId: elemId,
      title: elemTitle ?? '',
      stepType: elemType ?? '',
    });
  } else if (element?.type === 'sessions' && elemId) {
    NavigationService.navigate('Sessions', {
      trainingId,
      moduleId: elemId,
      title: element.moduleTitle ?? '',
    });
  } else {
    throw new Error('The training has no next element');
  }
}

type Position = ReturnType<typeof goToNextElement>['payload'];

const navSelector = (state: RootState, { currentElemType, elemId }: Position): StepNav | undefined => {
  if (currentElemType === 'step') return stepSelector(state, elemId)?.nav;
  return currentElemType === 'sessions' ? moduleSelectors.moduleSelector(state, elemId)?.nav : undefined;
};

const isLastElementSelector = (state: RootState, { currentElemType, elemId, trainingId }: Position) =>
  (currentElemType === 'step' && isLastStepGenerator()(state, { stepId: elemId, trainingId })) ||
  (currentElemType === 'sessions' &&
    moduleSelectors.isLastPhysicalModuleGenerator()(state, { moduleId: elemId, trainingId }));

function* replaceWithElement(
  { type, elemId, elemName, elemType = '' }: StepNavElement,
  trainingId: number,
): Saga {
  if (type === 'step') {
    NavigationService.replace('Step', { trainingId, stepId: elemId, title: elemName, stepType: elemType });
  } else if (type === 'sessions') {
    const title = yield* select(moduleSelectors.moduleNameSelector, elemId);
    NavigationService.replace('Sessions', { trainingId, moduleId: elemId, title });
  } else {
    NavigationService.goBack();
  }
}

function* move(position: Position, side: keyof StepNav, event: string): Saga {
  const { elemId, trainingId } = position;
  const target = (yield* select(navSelector, position))?.[side];
  if (!target) return;
  yield* replaceWithElement(target, Number(trainingId));
  Analytics.logEvent(event, { elemId, trainingId });
}

function* goToEnd(trainingId: number): Saga {
  if (yield* select(isConnectedSelector)) {
    const title = yield* select(trainingTitleSelector, trainingId);
    NavigationService.replace('TrainingEnd', { trainingId, title });
  } else {
    NavigationService.goBack();
  }
}

export function* moveForward(position: Position): Saga {
  if (yield* select(isLastElementSelector, position)) yield* goToEnd(Number(position.trainingId));
  else yield* move(position, 'next', 'GoToNextElement');
}

export const moveBack = (position: Position) => move(position, 'prev', 'GoToPreviousElement');
