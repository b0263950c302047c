import { type RefObject, useEffect, useRef } from 'react';
import { Keyboard } from 'react-native';

import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppStore } from '#/core/store/hooks';
import { useStopwatch } from '#/kit/feedback/useStopwatch';
import type { QuestionPagerHandle } from '#/kit/questions/QuestionPager';
import { showMandatoryAlert } from '#/kit/questions/ValidationSlide';
import {
  areAnswersCurrentSelector,
  checkMandatoryQuestions,
  sentAnswersSelector,
  setInitialAnswers,
  STATE_IN_PROGRESS,
  validateQuestions,
} from '#/modules/learning';

type Params = ScreenProps<'Questions'>['route']['params'];

/**
 * A reloaded page or the browser's history opens the questions directly. The answers may then be missing or belong
 * to an earlier draw of a random quiz.
 */
function useResumedAnswers({ stepId, state }: Params) {
  const store = useAppStore();
  useEffect(() => {
    if (state !== STATE_IN_PROGRESS || areAnswersCurrentSelector(store.getState(), stepId)) return;
    store.dispatch(setInitialAnswers(stepId));
  }, [store, stepId, state]);
}

/** Times an attempt and sends it. */
export function useAttempt(
  params: Params,
  validationIndex: number,
  pager: RefObject<QuestionPagerHandle | null>,
) {
  const { trainingId, stepId, stepType } = params;
  const store = useAppStore();
  const stopwatch = useStopwatch();
  useResumedAnswers(params);

  const validate = (isTimeUp?: boolean) => {
    Keyboard.dismiss();
    const answers = { ...sentAnswersSelector(store.getState(), stepId), isTimeUp };
    store.dispatch(validateQuestions(trainingId, stepId, stepType, stopwatch.read(), answers));
  };
  const closeAlert = useRef<() => void>(undefined);
  const pointOutQuestion = (index: number) => {
    closeAlert.current = showMandatoryAlert(() => pager.current?.pointOut(index));
  };

  return {
    send() {
      store.dispatch(checkMandatoryQuestions(stepId, () => validate(), pointOutQuestion));
    },
    timeOut() {
      closeAlert.current?.();
      pager.current?.jumpTo(validationIndex);
      validate(true);
    },
  };
}
