import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { EventBus } from '#/core/services/EventBus';
import type { DDropContent } from '#/modules/learning';

import { addPair, type Card, type Pair, type Pairing, removePair, restorePairing, toAnswer } from './pairing';
import { useAnswer } from './useAnswer';

/** Long enough to see both cards selected. */
const PAIRING_DELAY = 250;

function useIsSwiping() {
  const isSwiping = useRef(false);
  useEffect(() => {
    const { START_SWITCH_TO_ANOTHER_QUESTION: start, END_SWITCH_TO_ANOTHER_QUESTION: end } = EventBus.EVENTS;
    const subscriptions = [
      EventBus.subscribe(start, () => (isSwiping.current = true)),
      EventBus.subscribe(end, () => (isSwiping.current = false)),
    ];
    return () => subscriptions.forEach(EventBus.remove);
  }, []);
  return isSwiping;
}

/** The cards of a pairing question and their press handlers. Every change is stored. */
export function usePairing(content: DDropContent) {
  const [stored, storeAnswer] = useAnswer(content);
  const [pairing, setPairing] = useState(() => restorePairing(content, stored));
  const [selectedLeftCard, selectLeftCard] = useState<Card>();
  const [selectedRightCard, selectRightCard] = useState<Card>();
  const isSwiping = useIsSwiping();

  const update = (next: Pairing) => {
    setPairing(next);
    storeAnswer(toAnswer(next));
  };
  const pairSelection = useEffectEvent((right: Card) => {
    if (selectedLeftCard) update(addPair(pairing, selectedLeftCard, right));
    selectLeftCard(undefined);
    selectRightCard(undefined);
  });
  useEffect(() => {
    if (!selectedRightCard) return;
    const timer = setTimeout(() => pairSelection(selectedRightCard), PAIRING_DELAY);
    return () => clearTimeout(timer);
  }, [selectedRightCard]);

  return {
    ...pairing,
    selectedLeftCard,
    selectedRightCard,
    onLeftCardPress(card: Card) {
      if (!isSwiping.current) selectLeftCard(card === selectedLeftCard ? undefined : card);
    },
    onRightCardPress(card: Card) {
      if (!selectedRightCard) selectRightCard(card);
    },
    onPairPress(pair: Pair) {
      if (!isSwiping.current) update(removePair(pairing, pair));
    },
  };
}
