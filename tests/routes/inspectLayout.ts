import type { Store } from '@reduxjs/toolkit';
import { Dimensions } from 'react-native';

import { type FlagName, storeFlag } from '#/core/store/flags';
import { device } from '#/platform/device';
import type { RootState } from '#/root/store/rootReducer';

import { layOut, type Phone, reportLayout } from './layout';
import { findLayoutFaults } from './layoutFaults';

/** On Android, those of a phone with a camera hole. Screens only get the status bar's there. */
const INSETS =
  device.system === 'ios'
    ? {
        portrait: { top: 47, left: 0, right: 0, bottom: 34 },
        landscape: { top: 0, left: 47, right: 47, bottom: 21 },
      }
    : {
        portrait: { top: 50, left: 0, right: 0, bottom: 0 },
        landscape: { top: 24, left: 0, right: 0, bottom: 0 },
      };

/** The smallest screens with the largest insets: what fits them fits every phone. */
const PHONES = {
  portrait: { width: 320, height: 568, insets: INSETS.portrait },
  landscape: { width: 640, height: 360, insets: INSETS.landscape },
};
const MAX_ROUNDS = 20;
const FRAME_DURATION = 20;

export const turnPhone = (orientation: keyof typeof PHONES) => {
  const size = { ...PHONES[orientation], scale: 3, fontScale: 1 };
  Dimensions.set({ window: size, screen: size });
};

const COMPARED = [
  'children',
  'left',
  'top',
  'width',
  'height',
  'style',
  'transform',
  'translateX',
  'translateY',
];

/** Repeats the layout until the components have adapted to their sizes. Animated styles do so a frame later. */
const settleLayout = async (phone: Phone) => {
  let framesBefore = '';
  let delay = 0;
  for (let round = 0; round < MAX_ROUNDS; round += 1) {
    await new Promise(resolve => setTimeout(resolve, delay));
    const box = await layOut(phone);
    const frames = JSON.stringify(box, COMPARED);
    const isSame = frames === framesBefore;
    if (isSame && delay > 0) return box;
    delay = isSame ? FRAME_DURATION : 0;
    framesBefore = frames;
    reportLayout(box, phone);
  }
  throw new Error('The layout keeps changing');
};

const STATES = [
  { orientation: 'portrait', hasFailed: false },
  { orientation: 'portrait', hasFailed: true },
  { orientation: 'landscape', hasFailed: true },
  { orientation: 'landscape', hasFailed: false },
] as const;

/** Finds layout faults in both orientations, with the data that has loaded and as if loading had failed. */
export const inspectLayout = async ({ dispatch, getState }: Store<RootState>) => {
  const faults = new Map<string, string>();
  const errorFlags = Object.keys(getState().flags).filter((name): name is FlagName => /_ERROR/.test(name));
  for (const { orientation, hasFailed } of STATES) {
    turnPhone(orientation);
    for (const flag of errorFlags)
      if (getState().flags[flag] !== hasFailed) dispatch(storeFlag(flag, hasFailed));
    const state = `${orientation}${hasFailed ? ' after an error' : ''}`;
    for (const fault of findLayoutFaults(await settleLayout(PHONES[orientation])))
      if (!faults.has(fault)) faults.set(fault, `${state}: ${fault}`);
  }
  return [...faults.values()];
};
