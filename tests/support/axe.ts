import assert from 'node:assert/strict';

import axe from 'axe-core';
import type { Page } from 'playwright-core';

/** Text colours that the design prescribes although they stay below 4.5:1. */
const PRESCRIBED_COLORS = [
  '#8898aa', // baliHaiGrey: titles of headers and cards, secondary text
  '#b2bbcb', // heatherGrey: field labels, empty lists, inactive tabs
  '#1796c1', // alert.info.primary: info banners
];

/** The session badges, whose text is white by design: green, orange, blue and purple. */
const PRESCRIBED_BACKGROUNDS = ['#66bb6a', '#ff8800', '#4285f4', '#aa66cc'];

const RUN_OPTIONS: axe.RunOptions = { iframes: false, preload: false, resultTypes: ['violations'] };

const hasPrescribedColor = ({ any: [check] }: axe.NodeResult) => {
  const { fgColor, bgColor } = check?.data ?? {};
  return fgColor === '#ffffff'
    ? PRESCRIBED_BACKGROUNDS.includes(bgColor)
    : PRESCRIBED_COLORS.includes(fgColor);
};

/** Runs axe-core on the page and returns one line for each offending element. Embedded pages are not ours. */
export const findViolations = async (page: Page, options: axe.RunOptions = {}) => {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source);
  const violations = await page.evaluate<axe.Result[]>(
    `axe.run(${JSON.stringify({ ...RUN_OPTIONS, ...options })}).then(result => result.violations)`,
  );
  return violations.flatMap(({ id, nodes }) =>
    nodes
      .filter(node => id !== 'color-contrast' || !hasPrescribedColor(node))
      .map(({ html, failureSummary }) => `${id}: ${html} ${failureSummary}`),
  );
};

/** Checks the page with its open dialog. Contrast is left out, because the dialog may still be fading in. */
export const checkDialog = async (page: Page) => {
  await page.getByRole('dialog').waitFor();
  assert.deepEqual(await findViolations(page, { rules: { 'color-contrast': { enabled: false } } }), []);
};
