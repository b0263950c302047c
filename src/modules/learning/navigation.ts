import { createAction } from '@reduxjs/toolkit';

import type { RootState } from '#/core/store/state';

import type { ElementType, Id, Loose, StepNav, StepNavElement } from './types';

type NavElementResponse = { type: ElementType; elemId: Id } & Loose<{ elemName: string; elemType: string }>;

export type NavResponse = Loose<{ prev: NavElementResponse; next: NavElementResponse }>;

const formatNavElement = (element: NavElementResponse | null | undefined): StepNavElement | null =>
  element
    ? {
        type: element.type,
        elemId: Number(element.elemId),
        elemName: element.elemName ?? undefined,
        elemType: element.elemType ?? undefined,
      }
    : null;

/** The previous and next element of a step or of a physical module. */
export const formatNav = (nav: NavResponse | null | undefined): StepNav => ({
  prev: formatNavElement(nav?.prev),
  next: formatNavElement(nav?.next),
});

const prepareMove = (currentElemType: ElementType, elemId: Id, trainingId: Id) => ({
  payload: { trainingId, currentElemType, elemId },
});

export const goToNextElement = createAction('GO_TO_NEXT_ELEMENT', prepareMove);
export const goToPreviousElement = createAction('GO_TO_PREVIOUS_ELEMENT', prepareMove);

/** An element that is not stored does not count as locked. */
export const isElementLocked = (state: RootState, { type, elemId }: StepNavElement) =>
  (type === 'step' && state.steps.items[elemId]?.status === 'locked') ||
  (type === 'sessions' && state.modules.items[elemId]?.state === 'locked');
