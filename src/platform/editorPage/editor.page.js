/**
 * Runs inside the editor page. The app calls `triggerEvent` with "INIT" and "BLUR"; the page posts "FOCUS",
 * "BLUR" and "TEXT_CHANGE".
 */
/* global DOMPurify, Squire, LABELS */

const RIGHT_TO_LEFT = ['ar', 'fa', 'he'];
const COLORS = ['#32325d', '#b71c1c', '#e65100', '#1b5e20', '#01579b', '#4a148c', '#6d757d'];
const EMOJIS = Array.from('😀😂😊😍😉😎🤔😮😢😡👍👎👏🙏💪🎉🔥💡✅⭐💚');

const root = document.getElementById('editor');
const toolbar = document.getElementById('toolbar');
const palette = document.getElementById('palette');

const post = (type, obj) => window.ReactNativeWebView.postMessage(JSON.stringify({ type, obj }));

// Squire passes everything that is loaded, pasted or dropped through this.
const sanitize = html =>
  document.importNode(
    DOMPurify.sanitize(html, {
      USE_PROFILES: { html: true },
      FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea'],
      FORBID_ATTR: ['id'],
      ADD_ATTR: ['target'],
      RETURN_DOM_FRAGMENT: true,
    }),
    true,
  );

const editor = new Squire(root, { blockTag: 'P', sanitizeToDOMFragment: sanitize });

const PLAY_ICON =
  '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40"><path fill="white" d="m12 8 20 12-20 12"/></svg>';

// The frames that the message had. Each is shown as a picture, because none may load here. Pasted ones are removed.
let frames = [];

const rewrite = (html, change) => {
  const page = new DOMParser().parseFromString(html, 'text/html');
  change(page);
  return page.body.innerHTML;
};

const hideFrames = html =>
  rewrite(html, page => {
    const isWebPage = frame => /^\s*(https?:)?\/\//i.test(frame.getAttribute('src'));
    frames = Array.from(page.querySelectorAll('iframe')).filter(isWebPage);
    frames.forEach((frame, index) => {
      const picture = page.createElement('img');
      picture.src = 'data:image/svg+xml,' + encodeURIComponent(PLAY_ICON);
      picture.alt = frame.title || frame.getAttribute('src');
      picture.dataset.frame = index;
      frame.replaceWith(picture);
    });
  });

function restoreFrames(html) {
  if (!html.includes('data-frame')) return html;
  return rewrite(html, page => {
    for (const picture of page.querySelectorAll('img[data-frame]')) {
      const frame = frames[Number(picture.dataset.frame)];
      picture.outerHTML = frame ? frame.outerHTML : '';
    }
  });
}

const isEmpty = () => !root.textContent.replace(/\u200B/g, '').trim() && !root.querySelector('img, video');

// Without what Squire adds for the caret: an empty paragraph at the end, and a line break after a picture.
const withoutCaretRoom = html =>
  html.replace(/(<(p|div)><br><\/\2>)+$/, '').replace(/(<img [^<]*>)<br>(?=<\/)/g, '$1');

const readHtml = () => (isEmpty() ? '' : restoreFrames(withoutCaretRoom(editor.getHTML())));

function createButton(content, label, onPress) {
  const button = document.createElement('button');
  button.innerHTML = content;
  button.title = label;
  button.setAttribute('aria-label', label);
  // Keeps the selection, and the keyboard, in the editor.
  button.addEventListener('mousedown', event => event.preventDefault());
  button.addEventListener('click', onPress);
  return button;
}

function togglePalette(name, buttons) {
  const wasOpen = palette.dataset.name === name;
  palette.dataset.name = wasOpen ? '' : name;
  palette.replaceChildren(...(wasOpen ? [] : buttons));
}

const paletteButton = (content, label, apply) =>
  createButton(content, label, () => {
    apply();
    togglePalette(palette.dataset.name, []);
    editor.focus();
  });

const colorButton = color =>
  paletteButton('<span class="swatch" style="background:' + color + '"></span>', color, () =>
    editor.setTextColor(color === COLORS[0] ? null : color),
  );

const emojiButton = emoji => paletteButton(emoji, emoji, () => editor.insertPlainText(emoji, false));

const format = (icon, tag, add, remove) => ({
  icon,
  tag,
  run: () => editor[editor.hasFormat(tag) ? remove : add](),
});

const listIcon = marks => '<svg viewBox="0 0 20 20"><path d="M8 4h11M8 10h11M8 16h11"/>' + marks + '</svg>';

// In the order of the labels.
const TOOLS = {
  bold: format('<b>B</b>', 'B', 'bold', 'removeBold'),
  italic: format('<i>I</i>', 'I', 'italic', 'removeItalic'),
  strikeThrough: format('<s>S</s>', 'S', 'strikethrough', 'removeStrikethrough'),
  textColor: { icon: '<u>A</u>', run: () => togglePalette('colors', COLORS.map(colorButton)) },
  emoticons: {
    icon: '<svg viewBox="0 0 20 20"><circle cx="10" cy="10" r="8.5"/><path d="M7 7v1.5M13 7v1.5M6.5 12.5q3.5 3 7 0"/></svg>',
    run: () => togglePalette('emojis', EMOJIS.map(emojiButton)),
  },
  formatOL: format(
    listIcon('<path d="M1.5 3.5 3 2v6M1 13q3.5-2 3 1l-3 4h3.5"/>'),
    'OL',
    'makeOrderedList',
    'removeList',
  ),
  formatUL: format(listIcon('<path d="M2 4h1M2 10h1M2 16h1"/>'), 'UL', 'makeUnorderedList', 'removeList'),
};

function showState() {
  root.classList.toggle('empty', isEmpty() && !root.querySelector('li'));
  for (const { button, tag } of Object.values(TOOLS)) {
    if (button && tag) button.setAttribute('aria-pressed', editor.hasFormat(tag));
  }
}

// Squire rewrites what it loads. An unchanged text is reported exactly as it was given.
let initial = { given: '', read: '' };

// The system font shows until the files have loaded, and stays if they can't be.
function addFont({ regular, bold, italic }) {
  const faces = [
    [regular, {}],
    [bold, { weight: 'bold' }],
    [italic, { style: 'italic' }],
  ];
  for (const [url, face] of faces) {
    document.fonts.add(
      new FontFace('Company', 'url(' + JSON.stringify(url) + ')', { ...face, display: 'swap' }),
    );
  }
}

function init({ options, defaultValue, fontUrls }) {
  if (fontUrls) addFont(fontUrls);
  const language = options.language.slice(0, 2);
  const labels = LABELS[language] || LABELS.en;
  document.documentElement.lang = language;
  document.dir = RIGHT_TO_LEFT.includes(language) ? 'rtl' : 'ltr';
  root.dataset.placeholder = options.placeholderText;
  root.setAttribute('aria-label', options.placeholderText);
  Object.values(TOOLS).forEach((tool, index) => {
    tool.button = createButton(tool.icon, labels[index], tool.run);
  });
  toolbar.replaceChildren(
    ...options.toolbarButtons.filter(name => TOOLS[name]).map(name => TOOLS[name].button),
  );
  editor.setHTML(hideFrames(defaultValue));
  initial = { given: defaultValue, read: readHtml() };
  showState();
}

editor.addEventListener('focus', () => post('FOCUS', {}));
editor.addEventListener('blur', () => post('BLUR', {}));
editor.addEventListener('pathChange', showState);
editor.addEventListener('input', () => {
  const html = readHtml();
  showState();
  post('TEXT_CHANGE', { text: html === initial.read ? initial.given : html });
});
// Clicking a link must not navigate away from the editor.
root.addEventListener('click', event => event.preventDefault());

window.triggerEvent = (type, payload) => {
  if (type === 'INIT') init(payload);
  if (type === 'BLUR') editor.blur();
};
