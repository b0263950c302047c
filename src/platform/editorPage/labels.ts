type Labels = [
  bold: string,
  italic: string,
  strikeThrough: string,
  textColor: string,
  emoticons: string,
  formatOL: string,
  formatUL: string,
];

/** The names of the toolbar's buttons by language. */
export const LABELS: Record<string, Labels> = {
  en: ['Bold', 'Italic', 'Strikethrough', 'Text colour', 'Emoji', 'Numbered list', 'Bulleted list'],
  ar: ['غامق', 'مائل', 'يتوسطه خط', 'لون النص', 'رموز تعبيرية', 'قائمة مرقمة', 'قائمة نقطية'],
  cs: ['Tučné', 'Kurzíva', 'Přeškrtnuté', 'Barva textu', 'Emodži', 'Číslovaný seznam', 'Seznam s odrážkami'],
  de: ['Fett', 'Kursiv', 'Durchgestrichen', 'Textfarbe', 'Emojis', 'Nummerierte Liste', 'Aufzählung'],
  el: ['Έντονα', 'Πλάγια', 'Διαγράμμιση', 'Χρώμα κειμένου', 'Emoji', 'Αρίθμηση', 'Κουκκίδες'],
  es: ['Negrita', 'Cursiva', 'Tachado', 'Color del texto', 'Emojis', 'Lista numerada', 'Lista con viñetas'],
  fr: ['Gras', 'Italique', 'Barré', 'Couleur du texte', 'Émojis', 'Liste numérotée', 'Liste à puces'],
  it: ['Grassetto', 'Corsivo', 'Barrato', 'Colore del testo', 'Emoji', 'Elenco numerato', 'Elenco puntato'],
  ja: ['太字', '斜体', '取り消し線', '文字の色', '絵文字', '番号付きリスト', '箇条書き'],
  ko: ['굵게', '기울임꼴', '취소선', '글자 색', '이모지', '번호 매기기', '글머리 기호'],
  nl: ['Vet', 'Cursief', 'Doorhalen', 'Tekstkleur', 'Emoji', 'Genummerde lijst', 'Opsomming'],
  pl: ['Pogrubienie', 'Kursywa', 'Przekreślenie', 'Kolor tekstu', 'Emoji', 'Numerowanie', 'Punktory'],
  pt: ['Negrito', 'Itálico', 'Riscado', 'Cor do texto', 'Emojis', 'Lista numerada', 'Lista com marcadores'],
  ru: ['Жирный', 'Курсив', 'Зачёркнутый', 'Цвет текста', 'Эмодзи', 'Нумерация', 'Маркеры'],
  sr: ['Podebljano', 'Kurziv', 'Precrtano', 'Boja teksta', 'Emodži', 'Numerisana lista', 'Lista sa tačkama'],
  th: ['ตัวหนา', 'ตัวเอียง', 'ขีดทับ', 'สีข้อความ', 'อีโมจิ', 'ลำดับเลข', 'สัญลักษณ์หัวข้อย่อย'],
  tr: ['Kalın', 'İtalik', 'Üstü çizili', 'Metin rengi', 'Emoji', 'Numaralı liste', 'Madde işaretli liste'],
  uk: ['Жирний', 'Курсив', 'Закреслений', 'Колір тексту', 'Емодзі', 'Нумерація', 'Маркери'],
  vi: ['Đậm', 'Nghiêng', 'Gạch ngang', 'Màu chữ', 'Biểu tượng cảm xúc', 'Đánh số', 'Dấu đầu dòng'],
  zh: ['加粗', '斜体', '删除线', '文字颜色', '表情', '编号列表', '项目符号列表'],
};
