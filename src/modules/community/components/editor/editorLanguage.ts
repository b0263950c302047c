const EDITOR_LANGUAGES = (
  'ar bs cs da de el en_us en_ca en_gb es et fa fi fr he hr hu id it ja ko ku me nb nl pl pt_br pt_pt ro ru ' +
  'sk sr sv th tr uk vi zh_cn zh_tw'
).split(' ');

export function getEditorLanguage(locale: string) {
  const code = locale.toLowerCase().replaceAll('-', '_');
  return [code, code.slice(0, 2)].find(candidate => EDITOR_LANGUAGES.includes(candidate)) ?? 'en_us';
}
