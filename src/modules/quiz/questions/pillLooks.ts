import { colors } from '#/core/colors';
import { verdictColors } from '#/kit/questions/questionStyles';

export type PillLook = { color: string; backgroundColor: string; borderColor: string; isStruck?: boolean };

const { right, wrong } = verdictColors;

export const pillLooks = {
  right: { color: right, backgroundColor: colors.white, borderColor: right },
  wrong: { color: wrong, backgroundColor: colors.white, borderColor: colors.heatherGrey, isStruck: true },
  correction: { color: colors.white, backgroundColor: right, borderColor: right },
  neutral: { color: colors.text, backgroundColor: colors.polarGrey, borderColor: colors.heatherGrey },
} satisfies Record<string, PillLook>;
