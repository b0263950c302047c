import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { DateUtils } from '#/core/dates/DateUtils';
import { ThemedText } from '#/kit/text/ThemedText';
import { appState } from '#/platform/appState';
import type { ApplicationState } from '#/platform/appState/types';

interface TimerCountdownProps {
  /** Holds the remaining seconds. */
  ref?: Ref<number>;
  seconds: number;
  /** Called once, one tick after the display has reached zero. */
  onTimeElapsed?: () => void;
  /** Called with the remaining seconds at each pause, and regularly in case the app ends without one. */
  onSave?: (remaining: number) => void;
}

const TICK = 1000;
const HOUR = 3600;
/** In seconds. */
const SAVE_INTERVAL = 10;

function CountdownTimer({ ref, seconds, onTimeElapsed, onSave }: TimerCountdownProps) {
  const [remaining, setRemaining] = useState(seconds);
  useImperativeHandle(ref, () => remaining, [remaining]);
  const notify = useEffectEvent(() => onTimeElapsed?.());
  const save = useEffectEvent((left: number) => onSave?.(left));

  useEffect(() => {
    let left = seconds;
    let timer: ReturnType<typeof setInterval> | undefined;

    const tick = () => {
      if (left > 0) {
        left -= 1;
        setRemaining(left);
        if (left % SAVE_INTERVAL === 0) save(left);
        return;
      }
      stop();
      notify();
    };
    const follow = (state: ApplicationState) => {
      clearInterval(timer);
      if (state === 'active') timer = setInterval(tick, TICK);
      else save(left);
    };
    const unsubscribe = appState.subscribe(follow);
    const stop = () => {
      clearInterval(timer);
      unsubscribe();
    };

    follow(appState.current());
    return stop;
  }, [seconds]);

  return (
    <ThemedText role="timer" weight="bold" color={colors.ravenGrey} align="center" style={styles.digits}>
      {DateUtils.timeToHoursMinsSecsStr(remaining, seconds >= HOUR)}
    </ThemedText>
  );
}

/** Counts down while the app is in the foreground, and starts over when `seconds` changes. */
export const TimerCountdown = (props: TimerCountdownProps) => (
  <CountdownTimer key={props.seconds} {...props} />
);

const styles = StyleSheet.create({ digits: { fontVariant: ['tabular-nums'] } });
