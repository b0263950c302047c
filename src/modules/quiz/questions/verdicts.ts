import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { ChoiceLook } from '#/kit/questions/ChoiceRow';
import { verdictColors } from '#/kit/questions/questionStyles';

/** "correction" is a right answer that the learner did not give. */
export type Verdict = 'right' | 'wrong' | 'correction' | 'neutral';

export function getVerdict(isRight: boolean, isChosen: boolean): Verdict {
  if (isChosen) return isRight ? 'right' : 'wrong';
  return isRight ? 'correction' : 'neutral';
}

export const verdictLooks: Record<Verdict, ChoiceLook> = {
  right: { color: verdictColors.right },
  wrong: { color: verdictColors.wrong, isStruck: true },
  correction: { color: colors.white, backgroundColor: verdictColors.right },
  neutral: { color: colors.text },
};

/** Says in words what the colours show. */
export const describeVerdict = (label: string, verdict: Verdict) =>
  verdict === 'neutral' ? label : i18n.t('colon', { before: label, after: i18n.t(verdict) });
