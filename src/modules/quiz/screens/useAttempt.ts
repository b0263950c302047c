import { type RefObject, useEffect, useRef, useState } from 'react';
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
  stepSelector,
  storeSecondsLeft,
  validateQuestions,
} from '#/modules/learning';

type Props = ScreenProps<'Questions'>;
type Params = Props['route']['params'];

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

/** From the back buttons and an iPhone's swipe. A tapped notification closes the screen by other actions. */
const BACK_ACTIONS = ['GO_BACK', 'POP'];

/** The time limit in seconds, and what is left of it if the attempt was interrupted. */
function useTimeLimit({ navigation, route: { params } }: Props, countdown: RefObject<number | null>) {
  const { stepId, duration } = params;
  const store = useAppStore();
  const limit = 60 * (duration ?? 0);
  const [seconds] = useState(() =>
    Math.min(stepSelector(store.getState(), stepId)?.secondsLeft ?? limit, limit),
  );
  // Not on unmount, which also happens when Android destroys the app's window.
  useEffect(
    () =>
      navigation.addListener('beforeRemove', ({ data: { action } }) => {
        const left = BACK_ACTIONS.includes(action.type) ? undefined : countdown.current;
        store.dispatch(storeSecondsLeft(stepId, left ?? undefined));
      }),
    [navigation, store, stepId, countdown],
  );
  return { limit, seconds };
}

/** Times an attempt and sends it. Returns the props of its countdown too. */
export function useAttempt(
  props: Props,
  validationIndex: number,
  pager: RefObject<QuestionPagerHandle | null>,
) {
  const { params } = props.route;
  const { trainingId, stepId, stepType } = params;
  const store = useAppStore();
  const stopwatch = useStopwatch();
  const countdown = useRef<number>(null);
  const { limit, seconds } = useTimeLimit(props, countdown);
  useResumedAnswers(params);

  const validate = (isTimeUp?: boolean) => {
    Keyboard.dismiss();
    const answers = { ...sentAnswersSelector(store.getState(), stepId), isTimeUp };
    const timeSpent = limit - seconds + stopwatch.read();
    store.dispatch(validateQuestions(trainingId, stepId, stepType, timeSpent, answers));
  };
  const closeAlert = useRef<() => void>(undefined);
  const pointOutQuestion = (index: number) => {
    closeAlert.current = showMandatoryAlert(() => pager.current?.pointOut(index));
  };

  return {
    send() {
      store.dispatch(checkMandatoryQuestions(stepId, () => validate(), pointOutQuestion));
    },
    ref: countdown,
    seconds,
    onSave(remaining: number) {
      store.dispatch(storeSecondsLeft(stepId, remaining));
    },
    onTimeElapsed() {
      closeAlert.current?.();
      pager.current?.jumpTo(validationIndex);
      validate(true);
    },
  };
}
