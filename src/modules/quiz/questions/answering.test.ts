import { type DDropContent, type DragWordsEntry } from '#/modules/learning';

import { placeWord, returnWord } from './dragWords';
import { addPair, type Pairing, removePair, restorePairing, toAnswer } from './pairing';

describe('pairing', () => {
  const items = (texts: string) => [...texts].map(text => ({ text }));
  const question = (top: string, bottom: string): DDropContent => ({
    questionType: 'dragndrop',
    questionId: 1,
    questionanswerId: 1,
    idStep: 1,
    response: { top: items(top), bottom: items(bottom) },
  });
  const pairFirst = (pairing: Pairing) => addPair(pairing, pairing.leftData[0]!, pairing.rightData[0]!);
  const matches = (pairing: Pairing) => toAnswer(pairing).right_list.map(item => item?.text);

  it('leaves the last left card unpaired when no right card remains', () => {
    expect(matches(pairFirst(restorePairing(question('ab', 'x'), undefined)))).toEqual(['x', undefined]);
  });

  it('pairs the last left card, and offers the spare right card again once that is undone', () => {
    const complete = pairFirst(restorePairing(question('ab', 'xyz'), undefined));
    expect(matches(complete)).toEqual(['x', 'y']);

    const undone = removePair(complete, complete.paired[1]!);
    expect(matches(undone)).toEqual(['x', undefined]);
    expect(undone.rightData.map(({ item }) => item.text)).toEqual(['y', 'z']);
  });

  it('rebuilds the stored pairs, using each of two equal cards once', () => {
    const stored = { left_list: items('abc'), right_list: [{ text: 'x' }, null, { text: 'x' }] };
    const pairing = restorePairing(question('abc', 'xyx'), stored);
    expect(toAnswer(pairing)).toEqual(stored);
    expect(pairing.rightData.map(({ item }) => item.text)).toEqual(['y']);
  });
});

describe('placing words', () => {
  // Two pieces of text, so one blank, followed by two words.
  const entries = ['', '', 'red', 'blue'].map((data, index): DragWordsEntry => ({
    data,
    type: data ? 'tags' : 'answer',
    index,
  }));
  const placed = placeWord(entries, 2, 3) ?? [];

  it('moves a word to the blank and back', () => {
    expect(placed.map(({ data }) => data)).toEqual(['blue', '', 'red', '']);
    expect(returnWord(placed, 0)).toEqual(entries);
  });

  it('ignores a word once every blank is filled', () => {
    expect(placeWord(placed, 2, 2)).toBeUndefined();
  });
});
