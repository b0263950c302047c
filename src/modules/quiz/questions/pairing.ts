import type { DDropContent, DDropItem, DDropValue } from '#/modules/learning';

/** The id tells cards with the same text apart. */
export type Card = { id: number; item: DDropItem };
export type Pair = [left: Card, right: Card];

export interface Pairing {
  /** The left cards in their first order. */
  reference: Card[];
  leftData: Card[];
  rightData: Card[];
  paired: Pair[];
}

const toCards = (items: DDropItem[] | null | undefined) =>
  (items ?? []).map((item, id): Card => ({ id, item }));

const join = (pairing: Pairing, left: Card, right: Card): Pairing => ({
  ...pairing,
  leftData: pairing.leftData.filter(card => card !== left),
  rightData: pairing.rightData.filter(card => card !== right),
  paired: [...pairing.paired, [left, right]],
});

export function restorePairing({ response }: DDropContent, stored: DDropValue | undefined): Pairing {
  const reference = toCards(response?.top);
  const unpaired: Pairing = {
    reference,
    leftData: reference,
    rightData: toCards(response?.bottom),
    paired: [],
  };
  return reference.reduce((pairing, left) => {
    const match = stored?.right_list[left.id];
    const right =
      match && pairing.rightData.find(({ item }) => item.text === match.text && item.img === match.img);
    return right ? join(pairing, left, right) : pairing;
  }, unpaired);
}

/** A last left card is paired too. Spare right cards are kept for when a pair is undone. */
export function addPair(pairing: Pairing, left: Card, right: Card): Pairing {
  const next = join(pairing, left, right);
  const [lastLeft, ...otherLefts] = next.leftData;
  const [firstRight] = next.rightData;
  return lastLeft && firstRight && otherLefts.length === 0 ? join(next, lastLeft, firstRight) : next;
}

export const removePair = (pairing: Pairing, pair: Pair): Pairing => ({
  ...pairing,
  leftData: [pair[0], ...pairing.leftData],
  rightData: [pair[1], ...pairing.rightData],
  paired: pairing.paired.filter(other => other !== pair),
});

export const toAnswer = ({ reference, paired }: Pairing): DDropValue => ({
  left_list: reference.map(({ item }) => item),
  right_list: reference.map(card => paired.find(([left]) => left === card)?.[1].item ?? null),
});
