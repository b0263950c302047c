import { i18n, createTranslator } from '#/core/i18n/i18n';

it.each([
  ['sessions_planned', { count: 0 }, '0 session planned'],
  ['sessions_planned', { count: 1 }, '1 session planned'],
  ['sessions_planned', { count: 3 }, '3 sessions planned'],
  ['participant', { count: 2, number: 2 }, '2 participants'],
  ['trainings_finished', { count: 0 }, 'trainings finished'],
  ['bot_stats.training_finished', { count: 1 }, 'training finished'],
  ['points', {}, 'points'],
  ['objective_rules.notstarted.finished', { count: 1 }, 'You have to finish the following 1 trainings:'],
] as const)('%s with %j reads "%s"', (key, options, text) => {
  expect(i18n.t(key, options)).toBe(text);
});

it('interpolates values verbatim', () => {
  expect(i18n.t('colon', { before: '{{after}} $&', after: "$' <b>" })).toBe("{{after}} $&: $' <b>");
  expect(i18n.t('boards.{{name}} $&', { defaultValue: '{{name}} $&', name: 'x' })).toBe('{{name}} $&');
});

it('falls back to the default value, then to the value itself', () => {
  expect(i18n.t('languages.Portuguese (Brazil)', { defaultValue: 'x' })).toBe('Portuguese (Brazil)');
  expect(i18n.t('step_types.LtiProvider', { defaultValue: '' })).toBe('');
  expect(i18n.t('boards.toString', { defaultValue: 'toString' })).toBe('toString');
  expect(i18n.t('languages.Klingon (St. Louis)')).toBe('Klingon (St. Louis)');
});

it('falls back from locale to language to English', () => {
  const translator = createTranslator({
    en: () => ({
      back: 'Back',
      next: 'Next',
      close: 'Close',
      comment: { zero: '0 comments', other: 'comments' },
    }),
    pt: () => ({ back: 'Voltar', next: 'Seguinte', comment: { one: 'comentário', other: 'comentários' } }),
    'pt-BR': () => ({ next: 'Próximo' }),
  });
  const read = (locale: string) => {
    translator.locale = locale;
    return [translator.t('next'), translator.t('back'), translator.t('close')];
  };
  expect(read('pt-BR')).toEqual(['Próximo', 'Voltar', 'Close']);
  expect(read('pt-PT')).toEqual(['Seguinte', 'Voltar', 'Close']);
  expect(translator.t('comment', { count: 0 })).toBe('comentários');
  expect(read('de-DE')).toEqual(['Next', 'Back', 'Close']);
});

it('type-checks its keys', () => {
  // @ts-expect-error a misspelt key
  expect(i18n.t('bakc')).toBe('bakc');
  // @ts-expect-error a group of keys
  expect(i18n.t('step_types')).toBe('step_types');
});
